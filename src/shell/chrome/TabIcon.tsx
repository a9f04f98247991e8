import { Badge } from "@mui/material";
import { useUnreadStats } from "../../chat/unread/unreadStats";
import FaIcon from "../../ui/components/FaIcon";
import type { ResolvedMenuEntry } from "../routes/MenuEntry";

/** The entry's icon with the number of unread things that it stands for. */
export default function TabIcon({ entry }: { entry: ResolvedMenuEntry }) {
  const { unified, globalCount } = useUnreadStats();
  const count = { org: unified, global: globalCount, inbox: 0 }[entry.counts ?? "inbox"] ?? 0;
  return (
    <Badge badgeContent={count} color="secondary">
      <FaIcon icon={`far ${entry.icon ?? entry.iconClass ?? ""}`} />
    </Badge>
  );
}
