import { useState } from "react";
import { useFollowedPage } from "../../ui/components/useFollowedPage";
import { LayoutPage } from "../../ui/embedded";

/** A page of the org, from the menu or an address. */
export default function LayoutPageScreen({ id }: { id?: string }) {
  const [date] = useState(() => new Date());
  const [title, setTitle] = useState<string>();
  return (
    <>
      <h1 className="visually-hidden">{title}</h1>
      <LayoutPage {...useFollowedPage(id)} date={date} title={setTitle} scroll />
    </>
  );
}
