/*
 * Draws a block whose chosen sides get a border colour looked up in `IconColorTable`. Each flagged
 * side goes through `side`, which yields either a full border or only its colour. The results are
 * merged with the caller's own style, which wins wherever both set the same key.
 */
import type { CSSProperties, ReactNode } from "react";
import { IconColorTable } from "./IconColorTable";
import { pressable } from "./pressable";

export type BorderedBoxProps = {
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

/** "4px solid" would reset the side's colour if it were laid over it, so the colour joins it. */
function side(name: "Top" | "Right" | "Bottom" | "Left", color: string, style: CSSProperties = {}) {
  const given = style[`border${name}`];
  // Exactly two words mean width and line style: "4px solid" becomes "4px solid" plus the colour,
  // while "1px solid red" has three and only `borderTopColor` or its like is set.
  const lacksColor = typeof given === "string" && /^\S+\s+\S+$/.test(given.trim());
  return lacksColor ? { [`border${name}`]: `${given} ${color}` } : { [`border${name}Color`]: color };
}

export default function BorderedBox(props: BorderedBoxProps) {
  const { top, right, bottom, left, color, style, className, onClick, children } = props;
  const border = IconColorTable.colorHex(color, "transparent");
  const sides: CSSProperties = {
    ...(top && side("Top", border, style)),
    ...(right && side("Right", border, style)),
    ...(bottom && side("Bottom", border, style)),
    ...(left && side("Left", border, style)),
  };
  // Keys without the "Color" ending are borders that already took in the colour. The caller's
  // colourless originals are dropped, or they would overwrite them in the spread below.
  const colored = Object.keys(sides).filter((key) => !key.endsWith("Color"));
  const own = Object.fromEntries(Object.entries(style ?? {}).filter(([key]) => !colored.includes(key)));
  return (
    <div className={className} style={{ ...sides, ...own }} {...pressable(onClick && (() => onClick()))}>
      {children}
    </div>
  );
}
