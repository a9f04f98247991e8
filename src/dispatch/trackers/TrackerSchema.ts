import type { TrackerOptions } from "./TrackerOptions";

/** How one value of an entry is captured and shown. The kinds read their own settings; `Tracker.getAttr` the shared ones. */
export type TrackerProperty = object;

/** What a tracker's entries consist of. */
export type TrackerSchema = {
  title?: string;
  /** Shown above the form. */
  description?: string;
  /** In the order of the form. */
  properties: Record<string, TrackerProperty>;
  $options?: TrackerOptions;
};
