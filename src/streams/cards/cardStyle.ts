import type { CSSProperties } from "react";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { contrast, parseColor, toHex } from "../../core/support/brand/colors";
import { Dispatch } from "../../dispatch/record/Dispatch";

const ink = parseColor("#000")!;

/** Orgs choose the colours of their swimlanes for icons. A whole card in a strong one could not be read. */
function asBackground(color: string): string {
  const solid = parseColor(color);
  if (!solid || contrast(solid, ink) >= 14) return color;
  const fade = (channel: number) => 255 - 0.14 * (255 - channel);
  return toHex({ red: fade(solid.red), green: fade(solid.green), blue: fade(solid.blue) });
}

/** Trackers may colour their cards, and posts of swimlanes have the faded colour of theirs. */
export function cardStyle(dispatch: Dispatch): CSSProperties {
  const { hasLooseCards, cardGround } = BrandConfig.look;
  const edge = hasLooseCards ? { marginInline: "1rem" } : { borderBottom: "1px dotted #aaa" };
  const faded = dispatch.userId ? undefined : asBackground((hasLooseCards && dispatch.color) || cardGround);
  const background = Dispatch.trackerOptions(dispatch)?.cardBackground ?? faded;
  return background ? { ...edge, background } : edge;
}
