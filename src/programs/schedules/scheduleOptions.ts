import { Util } from "../../core/support/Util";
import type { DispatchCluster } from "./DispatchClusterUserModel";

type ScheduleOptions = { taskState?: string | null; trackerData?: string | null; trackerId?: string };

/** The schedule's options name its tracker as well, and keep what the entries are filled with. */
export function withTracker(schedule: DispatchCluster): DispatchCluster {
  const { taskState = null, trackerData = null } = Util.safeParse<ScheduleOptions>(schedule.options, {});
  const options: ScheduleOptions = { taskState, trackerData, trackerId: schedule.trackerId ?? undefined };
  return { ...schedule, options: JSON.stringify(options) };
}
