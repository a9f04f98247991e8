import { type ReactNode, Suspense, useState } from "react";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import { Log } from "../../core/support/Log";
import { useLookAgain } from "../../core/support/state/useLookAgain";
import { useStableCallback } from "../../core/support/state/useStableCallback";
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
  const readAnew = useStableCallback(() => void draft.readAnew().catch(Log.error));
  const lookAgain = useLookAgain({ loading: isSaving, retry: readAnew });
  const show = useStableCallback(async (changed: ClusterEntry, isDeleted?: boolean) => {
    const others = entries.filter(({ id }) => id !== changed.id);
    setEntries(isDeleted ? others : [...others, changed]);
    // The server plans anew when the schedule itself is saved. A save that is under way was sent before, and one of
    // changes that the server has already isn't sent.
    const isSettled = !(isSaving || isChanged) || (await draft.save());
    if (isSettled) await saveSchedule(draft);
    // The entry is stored also if that failed, and would be made again if the schedule didn't show it.
    lookAgain();
  });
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
              // The answer can come after somebody has left the dialog, and opened the next one.
              setOpen((now) => (now === open ? undefined : now));
              if (stored) show(stored);
            }}
          />
        </Suspense>
      )}
    </>
  );
}
