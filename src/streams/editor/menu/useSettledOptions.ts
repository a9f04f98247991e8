import { useState } from "react";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import type { EditorState } from "../state/EditorState";

const none: TrackerOptions = {};

/**
 * What the tracker lets people choose; everything without one. While a new tracker's options are on their way, those
 * of before stay: where they never come, another tracker can be chosen.
 */
export function useSettledOptions({ dispatch, trackerOptions }: EditorState): TrackerOptions {
  const [settled, setSettled] = useState(none);
  const known = dispatch.trackerId ? trackerOptions : none;
  if (known && known !== settled) setSettled(known);
  return known ?? settled;
}
