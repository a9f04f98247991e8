import { useState } from "react";
import { NotThere } from "../../core/support/state/NotThere";
import { LayoutPage } from "../../ui/embedded";
import { useFollowedPage } from "../../ui/layout/useFollowedPage";
import LoadFailed from "../../ui/loading/LoadFailed";

const withoutId = new NotThere("The address names no page");

/** A page of the org, from the menu or an address. */
export default function LayoutPageScreen({ id }: { id?: string }) {
  const [title, setTitle] = useState<string>();
  const page = useFollowedPage(id);
  if (!page.id) return <LoadFailed error={withoutId} />;
  return (
    <>
      {title && <h1 className="visually-hidden">{title}</h1>}
      <LayoutPage {...page} date="today" title={setTitle} scroll />
    </>
  );
}
