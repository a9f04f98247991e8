import { IconButton, Stack, Typography } from "@mui/material";
import { useIntl } from "react-intl";
import { Platform } from "../../../core/support/Platform";
import FaIcon from "../../components/FaIcon";

export type ListEntryToolsProps = {
  /** Path of the list. */
  list: string;
  position: number;
  count: number;
  disabled?: boolean;
  onRemove: () => void;
  onMove: (step: 1 | -1, button: HTMLElement) => void;
  onReview?: () => void;
};

export const removeId = (list: string, index: number) => `${list}[${index}]-remove`;

/** The narrow column beside an entry: its position and what can be done with it. */
export default function ListEntryTools(props: ListEntryToolsProps) {
  const { list, position, count, disabled, onRemove, onMove, onReview } = props;
  const intl = useIntl();
  const tools = [
    {
      id: removeId(list, position - 1),
      icon: "times",
      label: intl.formatMessage(
        { id: "field.list.remove", defaultMessage: "Remove {position}" },
        { position },
      ),
      run: onRemove,
    },
    onReview && {
      icon: "search",
      label: intl.formatMessage(
        { id: "field.list.review", defaultMessage: "Review {position}" },
        { position },
      ),
      run: onReview,
    },
    {
      icon: "fas fa-arrow-up",
      label: intl.formatMessage({ id: "field.list.up", defaultMessage: "Move {position} up" }, { position }),
      run: (button: HTMLElement) => onMove(-1, button),
      isIdle: position === 1,
    },
    {
      icon: "fas fa-arrow-down",
      label: intl.formatMessage(
        { id: "field.list.down", defaultMessage: "Move {position} down" },
        { position },
      ),
      run: (button: HTMLElement) => onMove(1, button),
      isIdle: position === count,
    },
  ];
  return (
    <Stack sx={{ width: 30, flex: "none", alignItems: "center" }}>
      <Typography variant="body2" color="textSecondary">
        {position}
      </Typography>
      {tools.map(
        (tool) =>
          tool && (
            <IconButton
              key={tool.icon}
              id={tool.id}
              size="small"
              aria-label={tool.label}
              title={tool.label}
              disabled={disabled || tool.isIdle}
              onClick={(event) => tool.run(event.currentTarget)}
              sx={{ fontSize: 13, width: 30, height: Platform.isWeb ? 30 : 44 }}
            >
              <FaIcon icon={tool.icon} />
            </IconButton>
          ),
      )}
    </Stack>
  );
}
