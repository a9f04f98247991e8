import type { CSSProperties } from "react";
import { IconColorTable } from "./IconColorTable";

type ColorSwatchProps = {
  color?: string | null;
  size?: number;
  className?: string;
  style?: CSSProperties;
  /** Keeps its place with an empty ring when there is no colour. */
  alwaysShow?: boolean;
};

export default function ColorSwatch({ color, size = 12, className, style, alwaysShow }: ColorSwatchProps) {
  const hex = IconColorTable.colorHex(color);
  if (!hex && !alwaysShow) return null;
  return (
    <span
      aria-hidden
      className={className}
      style={{
        display: "inline-block",
        flex: "none",
        width: size,
        height: size,
        borderRadius: "50%",
        verticalAlign: "middle",
        backgroundColor: hex,
        forcedColorAdjust: "none",
        // Many of the named colours are nearly white; the ring keeps them visible.
        boxShadow: `inset 0 0 0 1px rgba(0, 0, 0, ${hex ? 0.12 : 0.38})`,
        ...style,
      }}
    />
  );
}
