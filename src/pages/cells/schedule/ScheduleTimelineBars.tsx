import { TimeRanges } from "../../../core/support/dates/TimeRanges";
import { IconColorTable } from "../../../ui/icons/IconColorTable";
import type { ScheduleSlot } from "./ScheduleEntries";

type BarSegment = { color: string; length: number };
type HoursKey = "startActual" | "startPlanned";

/** The day as coloured bars: what was done above what was planned. */
export default function ScheduleTimelineBars({
  slots,
  ranges,
}: {
  slots: readonly ScheduleSlot[];
  ranges: HoursKey[];
}) {
  return ranges.map((range) => (
    <div key={range} className="schedule-bar" aria-hidden>
      {ScheduleTimelineBars.segments(slots, range).map(({ color, length }, index) => (
        <span key={index} style={{ flexGrow: length, background: color }} />
      ))}
    </div>
  ));
}

ScheduleTimelineBars.Limit = 24;
ScheduleTimelineBars.Blank = "#eee";

/** Activities that overlap are laid one after the other, and all together are no longer than the day. */
ScheduleTimelineBars.segments = (slots: readonly ScheduleSlot[], range: HoursKey): BarSegment[] => {
  const { Limit, Blank } = ScheduleTimelineBars;
  const segments: BarSegment[] = [];
  let filled = 0;
  const add = (color: string, length: number) => {
    const cut = Math.min(length, Limit - filled);
    if (!(cut > 0)) return;
    segments.push({ color, length: cut });
    filled += cut;
  };
  const parts = slots.map(({ color, direction, ...slot }) => {
    const [start, length] = TimeRanges.rangeToStartLen(slot[range], direction, Limit);
    return { start, length, color: IconColorTable.colorHex(color) ?? color ?? Blank };
  });
  // What was planned for the morning can be done last.
  for (const { start, length, color } of parts.sort((one, other) => one.start - other.start)) {
    if (!length) continue;
    add(Blank, start - filled);
    add(color, length);
  }
  add(Blank, Limit - filled);
  return segments;
};
