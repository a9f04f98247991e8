import type { CSSProperties } from "react";
import { BrandConfig } from "../../core/support/BrandConfig";
import { contrast, parseColor } from "../../core/support/colors";
import { Dispatch } from "../../dispatch/record/Dispatch";

const ink = parseColor("#000")!;

/** Orgs choose the colours of their swimlanes for icons. A whole card in a strong one could not be read. */
function asBackground(color: string): string {
  const solid = parseColor(color);
  return solid && contrast(solid, ink) < 14 ? `color-mix(in srgb, ${color} 14%, #fff)` : color;
}

/** Trackers may colour their cards, and posts of swimlanes have the faded colour of theirs. */
export function cardStyle(dispatch: Dispatch): CSSProperties {
  const edge = BrandConfig.hasLooseCards() ? { marginInline: "1rem" } : { borderBottom: "1px dotted #aaa" };
  const faded = dispatch.userId
    ? undefined
    : asBackground(BrandConfig.fadedColor(dispatch.color ?? undefined));
  const background = Dispatch.trackerOptions(dispatch)?.cardBackground ?? faded;
  return background ? { ...edge, background } : edge;
}
