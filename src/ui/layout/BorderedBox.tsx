import type { CSSProperties, ReactNode } from "react";
import { pressable } from "../buttons/pressable";
import { IconColorTable } from "../icons/IconColorTable";

type BorderedBoxProps = {
  top?: boolean;
  right?: boolean;
  bottom?: boolean;
  left?: boolean;
  color?: string | null;
  style?: CSSProperties;
  className?: string;
  onClick?: () => void;
  children?: ReactNode;
};

/** The left is where lines begin: in Arabic that is the right. */
const edges = { Top: "Top", Right: "InlineEnd", Bottom: "Bottom", Left: "InlineStart" };

/** "4px solid" would reset the side's colour if it were laid over it, so the colour joins it. */
function side(name: keyof typeof edges, color: string, style: CSSProperties): CSSProperties {
  const { [`border${name}` as const]: given, ...others } = style;
  const lacksColor = typeof given === "string" && /^\S+\s+\S+$/.test(given.trim());
  return lacksColor
    ? { ...others, [`border${edges[name]}`]: `${given} ${color}` }
    : { [`border${edges[name]}Color`]: color, ...style };
}

export default function BorderedBox(props: BorderedBoxProps) {
  const { top, right, bottom, left, color, style, className, onClick, children } = props;
  const border = IconColorTable.colorHex(color, "transparent");
  const flagged = [top && "Top", right && "Right", bottom && "Bottom", left && "Left"] as const;
  const sides = flagged.reduce<CSSProperties>(
    (all, name) => (name ? side(name, border, all) : all),
    style ?? {},
  );
  return (
    <div className={className} style={sides} {...pressable(onClick && (() => onClick()))}>
      {children}
    </div>
  );
}
