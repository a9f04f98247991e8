/*
 * Draws the day as a column of hour rows with blocks for the slots, and in the merged variant a
 * second column for what was done. Both columns get the same slots; each item picks its hours by
 * its own variant and draws nothing when it has none.
 */
import { TimeRanges } from "../../../core/support/dates/TimeRanges";
import type { ScheduleSlot } from "./ScheduleEntries";
import ScheduleTimelineItem from "./ScheduleTimelineItem";
import type { ScheduleVariant, ScheduleViewProps } from "./ScheduleViewProps";
import { slotKey } from "./slotKey";

/** Plans run into the next day. */
const rows = Array.from({ length: 36 }, (_, hour) => hour);

/** The hours of the day with a block for each activity; "merged" puts what was done beside the plan. */
export default function ScheduleCalendarView({
  slots,
  variant,
  onAction,
}: ScheduleViewProps & { variant: ScheduleVariant }) {
  return (
    <div className="schedule-grids">
      <HourGrid>
        {slots.map((slot) => (
          <ScheduleTimelineItem key={slotKey(slot)} slot={slot} variant="planned" />
        ))}
      </HourGrid>
      {variant === "merged" && (
        <HourGrid>
          {slots.map((slot, index) => (
            <ScheduleTimelineItem
              key={slotKey(slot)}
              slot={slot}
              variant="actual"
              isNarrow={isSameHour(slots[index - 1], slot)}
              onAction={onAction}
            />
          ))}
        </HourGrid>
      )}
    </div>
  );
}

/**
 * Compares whole hours with the slot just before, so it relies on slots sorted by start: 8.25
 * after 8 is the same hour, 9 after 8.75 is not. The first slot has none before it.
 */
const isSameHour = (before: ScheduleSlot | undefined, slot: ScheduleSlot) =>
  before !== undefined && Math.floor(before.start) === Math.floor(slot.start);

function HourGrid({ children }: { children: React.ReactNode }) {
  return (
    <div className="schedule-grid">
      {rows.map((hour) => (
        <div key={hour} className="schedule-hour text-muted">
          {TimeRanges.range(String(hour))}
        </div>
      ))}
      {children}
    </div>
  );
}
