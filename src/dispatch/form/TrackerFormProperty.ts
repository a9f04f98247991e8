import type { CaptureProperty } from "../capture/CaptureProperty";

/** A schema property with its own key, as the form lays it out. */
export type TrackerFormProperty = CaptureProperty & {
  $api: string;
  /** Name of the panel that it belongs to. */
  $group?: string;
};
