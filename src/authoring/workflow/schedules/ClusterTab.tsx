import type { AdminTabProps } from "../../../admin/frame/AdminTabProps";
import type { RecordDraft } from "../../../core/saving/RecordDraft";
import type { DispatchCluster } from "../../../programs/schedules/DispatchClusterUserModel";
import ScheduleEditor from "../../../programs/schedules/ScheduleEditor";

/** When a schedule makes its dispatches, and for whom. */
export default function ClusterTab({ draft }: AdminTabProps) {
  return (
    <div className="schedule-tab">
      <ScheduleEditor draft={draft as unknown as RecordDraft<DispatchCluster>} />
    </div>
  );
}
