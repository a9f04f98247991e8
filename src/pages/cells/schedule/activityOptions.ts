import { machineFormat } from "../../../core/support/dates/dates";
import type { DispatchEditorOptions } from "../../../streams/editor/DispatchEditorOptions";
import type { ScheduleSlot } from "./ScheduleEntries";

/** `$range`: the values that get the hours of the plan. An activity answers the slot whose hours it has `scheduled`. */
export type ScheduleAction = { merge?: { $range?: string[] } };

/** What the editor starts with when a member writes that they did what was planned. */
export function activityOptions(
  slot: ScheduleSlot,
  date: Date,
  { merge }: ScheduleAction = {},
): DispatchEditorOptions {
  const { attribute, title, mapping = attribute, data, startPlanned, tracker, displayId } = slot;
  const names = merge?.$range?.length ? merge.$range : ["scheduled"];
  const ranges = Object.fromEntries(names.map((name) => [name, startPlanned]));
  return {
    date: machineFormat(date),
    tracker,
    data: { activity: attribute, title, mapping, ...data, ...ranges },
    linkedId: displayId,
  };
}
