import { useState } from "react";
import type { LocalTrack } from "../service/VideoService";

/** Stays true once a camera has told its side: while the next one starts there is none. */
export function useHasFacingMode(camera?: LocalTrack): boolean {
  const [hasFacingMode, setHasFacingMode] = useState(false);
  if (!hasFacingMode && camera?.mediaStreamTrack.getSettings().facingMode) setHasFacingMode(true);
  return hasFacingMode;
}
