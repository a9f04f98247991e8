import { useState } from "react";
import { useToday } from "../../core/support/useToday";
import { useFollowedPage } from "../../ui/components/useFollowedPage";
import { LayoutPage } from "../../ui/embedded";

/** A page of the org, from the menu or an address. */
export default function LayoutPageScreen({ id }: { id?: string }) {
  const [title, setTitle] = useState<string>();
  return (
    <>
      <h1 className="visually-hidden">{title}</h1>
      <LayoutPage {...useFollowedPage(id)} date={useToday()} title={setTitle} scroll />
    </>
  );
}
