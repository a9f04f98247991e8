import { type ReactNode, Suspense, useState } from "react";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import { Log } from "../../core/support/Log";
import { useFollowedState } from "../../ui/forms/useFollowedState";
import { lazyPart } from "../../ui/kinds/lazyPart";
import type { ClusterEntryDialogProps } from "./ClusterEntryDialog";
import ClusterEntryList from "./ClusterEntryList";
import type { ClusterEntry } from "./clusterEntryMutations";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import ScheduleButtons, { type ScheduleButtonsProps } from "./ScheduleButtons";
import ScheduleFields, { type ScheduleFieldsProps } from "./ScheduleFields";
import { saveSchedule } from "./saveSchedule";
import "./schedules.css";

const ClusterEntryDialog = lazyPart<ClusterEntryDialogProps>(() => import("./ClusterEntryDialog"));

type ScheduleEditorProps = Pick<ScheduleFieldsProps, "opts" | "name" | "user"> &
  Pick<ScheduleButtonsProps, "close" | "delete" | "onAction"> & {
    draft: RecordDraft<DispatchCluster>;
    saveButton?: ReactNode;
  };

/** The fields of a schedule, and its entries, which are stored each by itself. */
export default function ScheduleEditor(props: ScheduleEditorProps) {
  const { draft, saveButton, opts, name, user, ...buttons } = props;
  const { record: schedule, isChanged, isSaving } = draft;
  const [entries, setEntries] = useFollowedState(
    schedule.entries,
    (stored) => (stored ?? []) as readonly ClusterEntry[],
  );
  const [open, setOpen] = useState<{ entry?: ClusterEntry }>();
  const show = async (changed: ClusterEntry, isDeleted?: boolean) => {
    const others = entries.filter(({ id }) => id !== changed.id);
    setEntries(isDeleted ? others : [...others, changed]);
    // The server plans anew when the schedule itself is saved.
    if (await saveSchedule(draft)) return;
    // The entry is stored all the same, and would be made again if another tab's way back showed none.
    await draft.readAnew().catch(Log.error);
  };
  return (
    <>
      <ScheduleFields
        schedule={schedule}
        change={(edit) => draft.change(edit(schedule))}
        isUntouched={!isChanged}
        opts={opts}
        name={name}
        user={user}
      >
        {saveButton}
      </ScheduleFields>
      <ClusterEntryList
        entries={entries}
        disabled={isSaving}
        onOpen={(entry) => setOpen({ entry })}
        onDeleted={(entry) => show(entry, true)}
      />
      <ScheduleButtons {...buttons} hasEdits={isChanged} disabled={isSaving} onAdd={() => setOpen({})} />
      {open && schedule.id && (
        <Suspense>
          <ClusterEntryDialog
            create={!open.entry}
            view={open.entry}
            dispatchClusterId={schedule.id}
            close={(stored) => {
              setOpen(undefined);
              if (stored) show(stored);
            }}
          />
        </Suspense>
      )}
    </>
  );
}
