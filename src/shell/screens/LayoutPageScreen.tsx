import { useState } from "react";
import { useFollowedPage } from "../../ui/components/useFollowedPage";
import { LayoutPage } from "../../ui/embedded";

export default function LayoutPageScreen({ id }: { id?: string }) {
  const [date] = useState(() => new Date());
  return <LayoutPage {...useFollowedPage(id)} date={date} scroll />;
}
