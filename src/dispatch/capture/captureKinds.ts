import { type ComponentType, lazy } from "react";
import { Platform } from "../../core/support/Platform";
import type { CaptureControlProps } from "./CaptureControlProps";
import type { CaptureKind } from "./CaptureKind";
import BooleanCapture from "./choice/BooleanCapture";
import CheckCapture from "./choice/CheckCapture";
import DropdownCapture from "./choice/DropdownCapture";
import PopupCapture from "./choice/PopupCapture";
import RadioCapture from "./choice/RadioCapture";
import BlockCapture from "./text/BlockCapture";
import HeadingCapture from "./text/HeadingCapture";
import LineCapture from "./text/LineCapture";
import NumberCapture from "./text/NumberCapture";
import QuoteCapture from "./text/QuoteCapture";
import TextCapture from "./text/TextCapture";
import ValueHeadingCapture from "./text/ValueHeadingCapture";

export type CaptureControl = ComponentType<CaptureControlProps>;

const IconChoice = lazy(() => import("./choice/IconMultiCapture"));

/** Only the phone's shell brings the wheel selector. */
const hasWheel = () => Platform.isMobile && Platform.isNative;

/** The control of each capture kind. What most trackers use loads with the form, the rest on first use. */
export const captureKinds: Record<CaptureKind, CaptureControl> = {
  text: TextCapture,
  readonly: TextCapture,
  block: BlockCapture,
  number: NumberCapture,
  measure: NumberCapture,
  dropdown: DropdownCapture,
  radio: RadioCapture,
  autocomplete: lazy(() => import("./choice/AutocompleteCapture")),
  popup: PopupCapture,
  boolean: BooleanCapture,
  check: CheckCapture,
  help: HeadingCapture,
  "horizontal-rule": LineCapture,
  horizontalRule: LineCapture,
  static: HeadingCapture,
  title: ValueHeadingCapture,
  quote: QuoteCapture,
  range: lazy(() => import("./scale/RangeCapture")),
  rating: lazy(() => import("./scale/RatingCapture")),
  stars: lazy(() => import("./scale/StarsCapture")),
  "icon-multi": IconChoice,
  iconMulti: IconChoice,
  trigger: lazy(() => import("./media/TriggerCapture")),
  location: lazy(() => import("./text/LocationCapture")),
  convert: lazy(() => import("./scale/ConvertCapture")),
  dynamic: lazy(() => import("./choice/DynamicCapture")),
  time: lazy(() => (hasWheel() ? import("./time/DurationWheel") : import("./time/DurationMaskEntry"))),
  timer: lazy(() => import("./time/TimerCapture")),
  "clock-range": lazy(() =>
    Platform.isMobile ? import("./time/ClockRangeWheel") : import("./time/ClockRangePickers"),
  ),
  "clock-single": lazy(() => import("./time/ClockSinglePicker")),
};
