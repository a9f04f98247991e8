import type { MarkerMetric } from "./markerRows";

export type MarkerSettings = {
  /** The day's entry is the one whose day, in the format `date`, is the page's and whose value `metric` is `value`. */
  connect?: { source?: string; match?: { date?: string; metric?: string; value?: unknown } };
  marker?: {
    /** While it holds, `prescription` names the tracker of the targets; otherwise `maintenance` does. */
    condition?: string;
    prescription?: string;
    maintenance?: string;
    /** The shared value that is part of the keys of the maintenance targets. */
    name?: string;
    /** What a tap writes. */
    dispatch?: {
      tracker?: string;
      data?: Record<string, unknown>;
      swimlane?: string;
      security?: string;
      [field: string]: unknown;
    };
    text?: string;
    mark?: string;
    color?: string;
    interactive?: boolean;
  };
  /** Where the targets of people outside a program are. */
  alternate?: { source?: string };
  metrics?: MarkerMetric[];
};
