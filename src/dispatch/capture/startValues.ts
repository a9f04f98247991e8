import type { CaptureKind } from "./CaptureKind";
import type { CaptureProperty } from "./CaptureProperty";
import { hoursOf, rangeOf } from "./time/clockTimes";

/** Kinds whose control shows a value from the start, so that the entry has to hold it too. */
export const startValues: Partial<
  Record<CaptureKind | (string & {}), (property: CaptureProperty) => unknown>
> = {
  range: (property) => property.default ?? property.minimum ?? 0,
  rating: (property) => property.$capture?.default ?? property.default ?? property.minimum ?? 0,
  // "now" and "current" become the time they mean.
  "clock-range": (property) => property.default && rangeOf(property.default),
  "clock-single": (property) => property.default && hoursOf(property.default),
};
