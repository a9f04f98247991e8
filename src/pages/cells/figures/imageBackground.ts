import type { CSSProperties } from "react";
import { Util } from "../../../core/support/Util";

/** A picture of the client's own, by its file name, as the background of a box. */
export function imageBackground(name?: string): CSSProperties {
  if (!name) return {};
  const address = Util.localImagePath(encodeURIComponent(name));
  return { backgroundImage: `url("${address}")`, backgroundSize: "cover", backgroundPosition: "center" };
}
