import { Badge } from "@mui/material";
import { useUnreadStats } from "../../chat/unread/unreadStats";
import FaIcon from "../../ui/icons/FaIcon";
import { IconColorTable } from "../../ui/icons/IconColorTable";
import type { ResolvedMenuEntry } from "../routes/MenuEntry";

/** The entry's icon with the number of unread things that it stands for. */
export default function EntryIcon({ entry }: { entry: ResolvedMenuEntry }) {
  const { unified, globalCount } = useUnreadStats();
  const count = { org: unified, global: globalCount, inbox: 0 }[entry.counts ?? "inbox"] ?? 0;
  const name = entry.icon ?? entry.iconClass;
  const icon = IconColorTable.alias(IconColorTable.icons.get(name ?? "") ?? name);
  return (
    <Badge
      badgeContent={count}
      color="secondary"
      sx={{
        // Leaves the name beside it readable.
        marginInlineEnd: count > 0 ? 1.5 : 0,
        "& .MuiBadge-badge": {
          height: "auto",
          minWidth: 16,
          px: 0.5,
          fontSize: 11,
          lineHeight: "16px",
          inset: "-1px -5px auto auto",
        },
      }}
    >
      {icon && <FaIcon icon={`far ${icon}`} />}
    </Badge>
  );
}
