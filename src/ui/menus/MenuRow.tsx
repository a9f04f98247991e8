import { Box, ButtonBase } from "@mui/material";
import type { ElementType } from "react";
import { FormattedMessage } from "react-intl";
import ColorSwatch from "../icons/ColorSwatch";
import Icon from "../icons/Icon";
import { classNames } from "../layout/classNames";

type MenuRowProps = {
  /** Without it the row is a part of something else that is pressed. */
  onClick?: () => void;
  className?: string;
  messageId?: string;
  text?: string;
  icon?: string;
  color?: string;
  /** Of several choices the one that counts now, or something that is switched on. */
  isCurrent?: boolean;
};

export default function MenuRow({
  onClick,
  className,
  messageId,
  text,
  icon,
  color,
  isCurrent,
}: MenuRowProps) {
  const Row: ElementType = onClick ? ButtonBase : Box;
  return (
    <Row
      // Another press takes a choice back.
      data-one-press
      className={classNames(className, isCurrent === false && "text-muted")}
      onClick={onClick}
      aria-current={isCurrent || undefined}
      sx={{
        display: "flex",
        alignItems: "center",
        width: "100%",
        minHeight: 44,
        px: 2,
        gap: 1,
        textAlign: "start",
        font: "inherit",
        color: isCurrent ? "primary.main" : undefined,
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
    </Row>
  );
}
