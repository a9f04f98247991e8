/*
 * Draws the slots as lines in the order given, with status icons from the cell's completions.
 */
import ScheduleLine from "./ScheduleLine";
import type { ScheduleVariant, ScheduleViewProps } from "./ScheduleViewProps";
import { slotKey } from "./slotKey";

type ScheduleLineListProps = ScheduleViewProps & { variant: ScheduleVariant; compact?: boolean };

/**
 * Nothing is filtered here; a line returns null by itself when its variant has no hours to show.
 */
export default function ScheduleLineList({ cell, slots, variant, ...line }: ScheduleLineListProps) {
  return slots.map((slot) => (
    <ScheduleLine
      key={slotKey(slot)}
      slot={slot}
      variant={variant}
      icons={cell.completions}
      compact={line.compact}
      onAction={line.onAction}
    />
  ));
}
