/*
 * Draws a full-width button for a menu, with its words at the start and a slot for icon and colour
 * at the end. The slot keeps its 36 px when it has no icon, so the words get the same room in each
 * row.
 */
import { ButtonBase } from "@mui/material";
import { FormattedMessage } from "react-intl";
import ColorSwatch from "./ColorSwatch";
import Icon from "./Icon";

export type MenuRowProps = {
  onClick?: () => void;
  className?: string;
  messageId?: string;
  /**
   * Shown as it is without `messageId`; with one, it is the fallback for a missing translation.
   */
  text?: string;
  icon?: string;
  color?: string;
};

export default function MenuRow({ onClick, className, messageId, text, icon, color }: MenuRowProps) {
  return (
    <ButtonBase
      className={className}
      onClick={onClick}
      sx={{
        display: "flex",
        width: "100%",
        minHeight: 44,
        px: 2,
        gap: 1,
        textAlign: "start",
        font: "inherit",
        "&:hover, &.Mui-focusVisible": { bgcolor: "action.hover" },
      }}
    >
      <span style={{ flex: 1, minWidth: 0 }}>
        {messageId ? <FormattedMessage id={messageId} defaultMessage={text} /> : text}
      </span>
      <span style={{ width: 36, flex: "none", lineHeight: "24px", textAlign: "center" }}>
        {icon && <Icon icon={icon} exponent style={{ lineHeight: "24px" }} />}
        <ColorSwatch color={color} size={20} />
      </span>
    </ButtonBase>
  );
}
