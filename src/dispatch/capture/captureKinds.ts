import { type ComponentType, lazy } from "react";
import { Platform } from "../../core/support/Platform";
import { retriable } from "../../ui/components/retriable";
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

const IconChoice = lazy(retriable(() => import("./choice/IconMultiCapture")));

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
  autocomplete: lazy(retriable(() => import("./choice/AutocompleteCapture"))),
  popup: PopupCapture,
  boolean: BooleanCapture,
  check: CheckCapture,
  help: HeadingCapture,
  "horizontal-rule": LineCapture,
  horizontalRule: LineCapture,
  static: HeadingCapture,
  title: ValueHeadingCapture,
  quote: QuoteCapture,
  range: lazy(retriable(() => import("./scale/RangeCapture"))),
  rating: lazy(retriable(() => import("./scale/RatingCapture"))),
  stars: lazy(retriable(() => import("./scale/StarsCapture"))),
  "icon-multi": IconChoice,
  iconMulti: IconChoice,
  trigger: lazy(retriable(() => import("./media/TriggerCapture"))),
  location: lazy(retriable(() => import("./text/LocationCapture"))),
  convert: lazy(retriable(() => import("./scale/ConvertCapture"))),
  dynamic: lazy(retriable(() => import("./choice/DynamicCapture"))),
  time: lazy(
    retriable(() => (hasWheel() ? import("./time/DurationWheel") : import("./time/DurationMaskEntry"))),
  ),
  timer: lazy(retriable(() => import("./time/TimerCapture"))),
  "clock-range": lazy(
    retriable(() =>
      Platform.isMobile ? import("./time/ClockRangeWheel") : import("./time/ClockRangePickers"),
    ),
  ),
  "clock-single": lazy(retriable(() => import("./time/ClockSinglePicker"))),
};
