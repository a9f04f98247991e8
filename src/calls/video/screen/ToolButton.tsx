/*
 * Draws an icon button whose translated text serves as tooltip and as name for screen readers.
 */
import { IconButton, Tooltip } from "@mui/material";
import type { MessageDescriptor } from "react-intl";
import { useIntl } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";

type ToolButtonProps = {
  text: MessageDescriptor;
  /**
   * Font Awesome classes, such as "fas fa-cog".
   */
  icon: string;
  disabled?: boolean;
  className?: string;
  onClick: (event: React.MouseEvent<HTMLElement>) => void;
};

/** An icon that says what it does. A disabled one still tells why. */
export default function ToolButton({ text, icon, disabled, className, onClick }: ToolButtonProps) {
  // Formatted to a string, as aria-label can't take an element.
  const label = useIntl().formatMessage(text);
  // A disabled button fires no pointer events, so the tooltip listens on the span around it.
  return (
    <Tooltip title={label}>
      <span className={disabled ? "video-tool-off" : undefined}>
        <IconButton aria-label={label} disabled={disabled} className={className} onClick={onClick}>
          <FaIcon icon={icon} />
        </IconButton>
      </span>
    </Tooltip>
  );
}
