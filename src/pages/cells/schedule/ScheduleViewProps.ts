import type { Dispatch } from "../../../dispatch/record/Dispatch";
import type { MarkupCellConfig } from "../MarkupCellConfig";
import type { ScheduleEntry, ScheduleSlot } from "./ScheduleEntries";
import type { ScheduleMatchSpec } from "./ScheduleMatcher";

export type SlotIcons = Pick<ScheduleEntry, "iconComplete" | "iconAdhoc" | "iconPending" | "iconProgress">;

export type ScheduleSettings = {
  connect?: { source?: string };
  /** Finds the day's plan. */
  filter?: ScheduleMatchSpec;
  /** Finds what was done, and names the icons of the lines. */
  completions?: ScheduleMatchSpec & SlotIcons;
  schedule?: ScheduleEntry[];
  /** With which the day's plan is written. */
  addSchedule?: { tracker?: string };
  options?: MarkupCellConfig["options"] & { hideSwitch?: boolean };
};

/** "planned" shows only the plan; "merged" also what became of it. */
export type ScheduleVariant = "planned" | "merged";
export type ScheduleView = "list" | "grid";

export type OnSlotAction = (slot: ScheduleSlot, dispatch?: Dispatch) => void;

/** What all views of a day draw. */
export type ScheduleViewProps = {
  cell: MarkupCellConfig & ScheduleSettings;
  slots: readonly ScheduleSlot[];
  /** The day's plan. */
  display?: Dispatch;
  onAction: OnSlotAction;
};
