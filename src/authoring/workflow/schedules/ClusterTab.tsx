import type { AdminTabProps } from "../../../admin/frame/AdminTabProps";
import type { DispatchCluster } from "../../../programs/schedules/DispatchClusterUserModel";
import ScheduleEditor from "../../../programs/schedules/ScheduleEditor";
import { useFollowedState } from "../../../ui/forms/useFollowedState";

/** When a schedule makes its dispatches, and for whom. */
export default function ClusterTab({ view, draft }: AdminTabProps) {
  const schedule = draft.record as DispatchCluster;
  const [entries, setEntries] = useFollowedState(view, () => (view as DispatchCluster).entries);
  return (
    <div className="schedule-tab">
      <ScheduleEditor
        schedule={{ ...schedule, entries }}
        change={(edit) => draft.change(edit(schedule))}
        onEntries={(edit) => {
          setEntries(edit(entries));
          draft.save();
        }}
        isSending={draft.isSaving}
        hasEdits={draft.isChanged}
      />
    </div>
  );
}
