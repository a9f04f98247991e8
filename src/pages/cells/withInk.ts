import type { CSSProperties } from "react";
import { parseColor, textOn } from "../../core/support/brand/colors";

/** The colours that an org chose for a box. Where it chose none for the text, this is black or white, whichever reads better. */
export function withInk(style: CSSProperties): CSSProperties {
  const ground = String(style.backgroundColor ?? style.background ?? "");
  const isOpaque = (parseColor(ground)?.alpha ?? 0) > 0.5;
  return style.color || !isOpaque ? style : { ...style, color: textOn(ground) };
}
