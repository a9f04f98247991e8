import { TimeRanges } from "../../../core/support/dates/TimeRanges";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import type { ScheduleSlot } from "./ScheduleEntries";
import type { SlotIcons } from "./ScheduleViewProps";

/** By how much an activity began later or earlier than planned, such as "→20m" or "←2h". */
export function startDifference({ startActual, startPlanned }: ScheduleSlot): string {
  if (startActual === startPlanned) return "";
  const [shift] = TimeRanges.delta(startPlanned, startActual);
  if (!shift) return "";
  const size = Math.abs(shift);
  const amount = size > 1 ? `${Math.round(size * 10) / 10}h` : `${Math.round(size * 60)}m`;
  return (shift > 0 ? "→" : "←") + amount;
}

export function statusIcon(slot: ScheduleSlot, shared: SlotIcons = {}): string {
  const { dispatch, startPlanned } = slot;
  if (!dispatch) return slot.iconPending || shared.iconPending || "fas fa-square";
  if (!isDone(slot)) return slot.iconProgress || shared.iconProgress || "fal fa-edit";
  return startPlanned
    ? slot.iconComplete || shared.iconComplete || "fas fa-check-square"
    : slot.iconAdhoc || shared.iconAdhoc || "fal fa-check";
}

/** Without a condition, whatever was written is done. */
export const isDone = ({ complete, dispatch }: ScheduleSlot): boolean =>
  !complete || RuleEngine.run(complete, { values: dispatch?.values });
