import { Badge } from "@mui/material";
import FaIcon from "../../ui/components/FaIcon";
import type { ResolvedMenuEntry } from "../routes/MenuEntry";
import { useUnreadStats } from "./useUnreadStats";

/** The entry's icon with the number of unread things that it stands for. */
export default function TabIcon({ entry }: { entry: ResolvedMenuEntry }) {
  const { unified, globalCount } = useUnreadStats();
  const count = { org: unified, global: globalCount, inbox: 0 }[entry.counts ?? "inbox"] ?? 0;
  return (
    // A number that has gone stays in the page unseen, and must not be read out.
    <Badge badgeContent={count} color="secondary" slotProps={{ badge: { "aria-hidden": count === 0 } }}>
      <FaIcon icon={`far ${entry.icon ?? entry.iconClass ?? ""}`} />
    </Badge>
  );
}
