import { type ReactNode, Suspense, useState } from "react";
import { lazyPart } from "../../ui/kinds/lazyPart";
import type { ClusterEntryDialogProps } from "./ClusterEntryDialog";
import ClusterEntryList from "./ClusterEntryList";
import type { ClusterEntry } from "./clusterEntryMutations";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import ScheduleButtons, { type ScheduleButtonsProps } from "./ScheduleButtons";
import ScheduleFields, { type ScheduleFieldsProps } from "./ScheduleFields";
import "./schedules.css";

type Entries = DispatchCluster["entries"];

type ScheduleEditorProps = Omit<ScheduleFieldsProps, "children"> &
  Omit<ScheduleButtonsProps, "disabled" | "onAdd"> & {
    isSending: boolean;
    /** An entry was stored or deleted; the schedule itself is still to be saved. */
    onEntries: (change: (entries: Entries) => Entries) => void;
    saveButton?: ReactNode;
  };

/** The fields of a schedule, and its entries, which are stored each by itself. */
export default function ScheduleEditor(props: ScheduleEditorProps) {
  const { schedule, isSending, onEntries, saveButton, change, opts, name, user, ...buttons } = props;
  const [open, setOpen] = useState<{ entry?: ClusterEntry }>();
  const keep = (entry: ClusterEntry, isDeleted?: boolean) =>
    onEntries((entries) => {
      const others = (entries ?? []).filter(({ id }) => id !== entry.id);
      return isDeleted ? others : [...others, entry as (typeof others)[number]];
    });
  return (
    <>
      <ScheduleFields schedule={schedule} change={change} opts={opts} name={name} user={user}>
        {saveButton}
      </ScheduleFields>
      <ClusterEntryList
        entries={(schedule.entries ?? []) as ClusterEntry[]}
        disabled={isSending}
        onOpen={(entry) => setOpen({ entry })}
        onDeleted={(entry) => keep(entry, true)}
      />
      <ScheduleButtons {...buttons} disabled={isSending} onAdd={() => setOpen({})} />
      {open && schedule.id && (
        <Suspense>
          <ClusterEntryDialog
            create={!open.entry}
            view={open.entry}
            dispatchClusterId={schedule.id}
            close={(stored) => {
              setOpen(undefined);
              if (stored) keep(stored);
            }}
          />
        </Suspense>
      )}
    </>
  );
}

const ClusterEntryDialog = lazyPart<ClusterEntryDialogProps>(() => import("./ClusterEntryDialog"));
