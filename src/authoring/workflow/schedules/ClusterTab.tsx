import type { AdminTabProps } from "../../../admin/frame/AdminTabProps";
import type { Fields } from "../../../core/saving/mergeFields";
import type { RecordDraft } from "../../../core/saving/RecordDraft";
import type { DispatchCluster } from "../../../programs/schedules/DispatchClusterUserModel";
import ScheduleEditor from "../../../programs/schedules/ScheduleEditor";
import { toWire } from "../../../programs/schedules/scheduleOptions";

/** When a schedule makes its dispatches, and for whom. */
export default function ClusterTab({ draft }: AdminTabProps) {
  const schedule = draft as unknown as RecordDraft<DispatchCluster>;
  const { record } = schedule;
  /** Stored options are left to the tab that shows them: a colleague may be at it. */
  const change = (changes: Fields) =>
    schedule.change(record.options ? changes : toWire({ ...record, ...changes }));
  return (
    <div className="schedule-tab">
      <ScheduleEditor draft={{ ...schedule, change }} />
    </div>
  );
}
