import type { CSSProperties } from "react";
import { BrandConfig } from "../../../core/support/brand/BrandConfig";
import { textOn } from "../../../core/support/brand/colors";

/** A picture of the client's own, by its file name, as the background of a box. A veil keeps it apart from the text. */
export function imageBackground(name?: string, ink = "#ffffff"): CSSProperties {
  if (!name) return {};
  const address = BrandConfig.path(`/static/images/${encodeURIComponent(name)}`);
  const veil = `${textOn(ink)}73`;
  return {
    color: ink,
    backgroundImage: `linear-gradient(${veil}, ${veil}), url("${address}")`,
    backgroundSize: "cover",
    backgroundPosition: "center",
  };
}
