import { NativeSelector } from "../../../core/device/NativeSelector";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import type { CaptureKind } from "../CaptureKind";
import { hoursOf, rangeOf } from "./clockTimes";

const hasWheel = () => NativeSelector.isThere;

const secondsOf = (given: unknown) => Number(given) || undefined;

export const timeKinds = {
  time: {
    Part: lazyPart(() => (hasWheel() ? import("./DurationWheel") : import("./DurationMaskEntry"))),
    read: secondsOf,
    samples: [
      { title: "Duration", value: 2700, $capture: { format: "hh:mm" } },
      { title: "Fastest lap", value: 83, $capture: { format: "mm:ss" } },
    ],
  },
  timer: {
    Part: lazyPart(() => import("./TimerCapture")),
    read: secondsOf,
    samples: [{ title: "Breathe", value: 75, $capture: { autoStart: false } }],
  },
  // The default can be "now" or "current": the entry holds the time that it means.
  "clock-range": {
    Part: lazyPart(() => (hasWheel() ? import("./ClockRangeWheel") : import("./ClockRangePickers"))),
    start: (property) => (property.default ? rangeOf(property.default) : undefined),
    samples: [{ title: "From when to when?", default: "22.5-6.5" }],
  },
  "clock-single": {
    Part: lazyPart(() => import("./ClockSinglePicker")),
    start: (property) => (property.default ? hoursOf(property.default) : undefined),
    samples: [{ title: "Time", default: "current" }],
  },
} satisfies Record<string, CaptureKind>;
