import { IconButton, Stack, Typography } from "@mui/material";
import { useIntl } from "react-intl";
import { Platform } from "../../../core/support/platform/Platform";
import FaIcon from "../../icons/FaIcon";

export type EntryTool = "remove" | "review" | "up" | "down";

export type ListEntryToolsProps = {
  listId: string;
  index: number;
  isLast: boolean;
  canReview: boolean;
  disabled?: boolean;
  onUse: (tool: EntryTool, index: number, button: HTMLElement) => void;
};

export const removeId = (listId: string, index: number) => `${listId}-remove-${index}`;

/** The narrow column beside an entry: its position and what can be done with it. */
export default function ListEntryTools({
  listId,
  index,
  isLast,
  canReview,
  disabled,
  onUse,
}: ListEntryToolsProps) {
  const intl = useIntl();
  const position = index + 1;
  const tools: { tool: EntryTool; icon: string; label: string; isIdle?: boolean }[] = [
    {
      tool: "remove",
      icon: "times",
      label: intl.formatMessage(
        { id: "field.list.remove", defaultMessage: "Remove {position}" },
        { position },
      ),
    },
    {
      tool: "review",
      icon: "search",
      label: intl.formatMessage(
        { id: "field.list.review", defaultMessage: "Review {position}" },
        { position },
      ),
    },
    {
      tool: "up",
      icon: "fas fa-arrow-up",
      label: intl.formatMessage({ id: "field.list.up", defaultMessage: "Move {position} up" }, { position }),
      isIdle: index === 0,
    },
    {
      tool: "down",
      icon: "fas fa-arrow-down",
      label: intl.formatMessage(
        { id: "field.list.down", defaultMessage: "Move {position} down" },
        { position },
      ),
      isIdle: isLast,
    },
  ];
  return (
    <Stack sx={{ width: 30, flex: "none", alignItems: "center" }}>
      <Typography variant="body2" color="textSecondary">
        {position}
      </Typography>
      {tools
        .filter(({ tool }) => tool !== "review" || canReview)
        .map(({ tool, icon, label, isIdle }) => (
          <IconButton
            key={tool}
            id={tool === "remove" ? removeId(listId, index) : undefined}
            size="small"
            aria-label={label}
            title={label}
            disabled={disabled || isIdle}
            onClick={(event) => onUse(tool, index, event.currentTarget)}
            sx={{ fontSize: 13, width: 30, height: Platform.isWeb ? 30 : 44 }}
          >
            <FaIcon icon={icon} />
          </IconButton>
        ))}
    </Stack>
  );
}
