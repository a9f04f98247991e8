import type { CSSProperties } from "react";
import { BrandConfig } from "../../core/support/BrandConfig";
import { Dispatch } from "../../dispatch/record/Dispatch";

/** Trackers may colour their cards, and posts of swimlanes have the faded colour of theirs. */
export function cardStyle(dispatch: Dispatch): CSSProperties {
  const edge = BrandConfig.hasLooseCards() ? { marginInline: "1rem" } : { borderBottom: "1px dotted #aaa" };
  const faded = dispatch.userId ? undefined : BrandConfig.fadedColor(dispatch.color ?? undefined);
  const background = Dispatch.trackerOptions(dispatch)?.cardBackground ?? faded;
  return background ? { ...edge, background } : edge;
}
