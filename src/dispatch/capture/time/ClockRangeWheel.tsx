import { NativeSelector } from "../../../core/device/NativeSelector";
import { TimeRanges } from "../../../core/support/dates/TimeRanges";
import { Log } from "../../../core/support/Log";
import { padNumber } from "../../../core/support/numbers/digits";
import { say } from "../../../locales/say";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";
import ClockValueRow from "./ClockValueRow";
import { nextHourRange, rangeOf } from "./clockTimes";
import { useConfirmedTime } from "./useConfirmedTime";
import { wheelColumn } from "./wheel";

const hours = wheelColumn(36, (hour) => `${padNumber(hour, 2)}:`);
const minutes = wheelColumn(12, (index) => padNumber(index * 5, 2), 5);
const to = wheelColumn(1, () => "to");

/** From when to when, with the phone's own wheel. */
export default function ClockRangeWheel(props: CaptureControlProps) {
  const clock = useConfirmedTime(props, rangeOf, nextHourRange);

  function openWheel() {
    const pair = TimeRanges.rangeToPair(clock.text ?? nextHourRange()).slice(0, 2);
    const isRange = pair.length === 2;
    const starts = pair.flatMap((time, side) => {
      // The wheel has every fifth minute; it begins with the first one for any other.
      const [hour, minute] = TimeRanges.decimalToTimeArray(Math.round(time * 12) / 12);
      return [
        [side * 3, `${hour}:`],
        [side * 3 + 1, minute],
      ];
    });
    NativeSelector.show(
      {
        items: isRange ? [hours, minutes, to, hours, minutes] : [hours, minutes],
        title: isRange ? say("time.range", "Start to End") : "",
        defaultItems: Object.fromEntries(starts),
        theme: "dark",
        wrapWheelText: true,
        variant: "span",
      },
      (chosen: { index: number }[]) => {
        Log.info(`Length of result = ${chosen.length}`);
        const timeAt = (column: number) =>
          hours[chosen[column]!.index]!.value + minutes[chosen[column + 1]!.index]!.value / 60;
        props.onChange(chosen.length === 5 ? `${timeAt(0)}-${timeAt(3)}` : String(timeAt(0)));
      },
      () => {},
    );
  }

  return <ClockValueRow title={titleOf(props.component)} {...clock} onOpen={openWheel} />;
}
