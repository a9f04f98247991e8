import { safeParse } from "../../core/support/documents/safeParse";
import type { DispatchCluster } from "./DispatchClusterUserModel";

type ScheduleOptions = {
  /** The response that entries ask for. Missing when never chosen. */
  taskState?: string | null;
  /** What entries of the tracker start with, as JSON text. */
  trackerData: string | null;
};

/** Reads as much of the stored text as there is; one that is no JSON reads as empty. */
export function readOptions({ options, trackerId }: DispatchCluster): ScheduleOptions {
  const stored = safeParse(options) ?? {};
  const { taskState, trackerData } = stored;
  // Values that were entered for another tracker mean nothing in this one.
  if (!trackerData || (stored.trackerId && stored.trackerId !== trackerId)) {
    return { taskState, trackerData: null };
  }
  return {
    taskState,
    trackerData: typeof trackerData === "string" ? trackerData : JSON.stringify(trackerData),
  };
}

/** The values with which entries of the schedule's tracker start. */
export function readTrackerData(schedule: DispatchCluster): Record<string, unknown> {
  const values = safeParse(readOptions(schedule).trackerData);
  return values && typeof values === "object" && !Array.isArray(values) ? values : {};
}

/** The schedule as it is stored: its options name its tracker as well. */
export function toWire(schedule: DispatchCluster, changes?: Partial<ScheduleOptions>): DispatchCluster {
  const { taskState, trackerData } = { ...readOptions(schedule), ...changes };
  const options = { taskState, trackerData, trackerId: schedule.trackerId ?? undefined };
  return { ...schedule, options: JSON.stringify(options) };
}
