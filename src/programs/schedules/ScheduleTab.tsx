import { Suspense, useEffect, useState } from "react";
import ActivityBar from "../../ui/components/ActivityBar";
import DraftNotice from "../../ui/components/DraftNotice";
import { lazyPart } from "../../ui/kinds/lazyPart";
import type { ClusterEntryDialogProps } from "./ClusterEntryDialog";
import ClusterEntryList from "./ClusterEntryList";
import type { ClusterEntry } from "./clusterEntryMutations";
import { editsOf, keepEdits } from "./keptEdits";
import ScheduleButtons, { type ScheduleButtonsProps } from "./ScheduleButtons";
import ScheduleFields, { type ScheduleFieldsProps } from "./ScheduleFields";
import { contentOf } from "./scheduleDraft";
import { type ScheduleHost, useScheduleDraft } from "./useScheduleDraft";
import "./schedules.css";

const ClusterEntryDialog = lazyPart<ClusterEntryDialogProps>(() => import("./ClusterEntryDialog"));

export type ScheduleTabProps = ScheduleHost &
  Pick<ScheduleFieldsProps, "opts" | "name" | "user"> &
  Pick<ScheduleButtonsProps, "close" | "delete" | "onAction">;

/** The editor of a schedule and its entries. Its host says which fields and buttons it has. */
export default function ScheduleTab(props: ScheduleTabProps) {
  const { view, opts, name, user, close, delete: canDelete, onAction } = props;
  const [kept, setKept] = useState(() => editsOf(view?.id).read());
  const edited = useScheduleDraft(props, kept?.content);
  const [open, setOpen] = useState<{ entry?: ClusterEntry }>();
  const { schedule, isSending, isChanged, store, saveByKey } = edited;

  // The time zone that is guessed for a new schedule is nothing that somebody entered.
  const isOnlyGuess = !view?.tz && schedule && contentOf({ ...schedule, tz: null }) === contentOf(view);
  const hasEdits = isChanged && !isOnlyGuess;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a newer `view` has replaced the edits
  useEffect(() => {
    if (!view) return;
    keepEdits(view, hasEdits && schedule ? schedule : undefined);
    if (!hasEdits) setKept(undefined);
  }, [schedule, hasEdits]);
  if (!schedule?.id) return null;

  const keep = (entry: ClusterEntry, isDeleted?: boolean) =>
    store(({ entries, ...rest }) => {
      const others = (entries ?? []).filter(({ id }) => id !== entry.id);
      return { ...rest, entries: isDeleted ? others : [...others, entry as (typeof others)[number]] };
    });
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: listens to the keys of the fields inside
    <div className="schedule-tab" onKeyDown={saveByKey}>
      <ActivityBar active={isSending} />
      {kept && <DraftNotice writtenAt={kept.writtenAt} onDiscard={edited.startOver} />}
      <ScheduleFields edited={edited} schedule={schedule} opts={opts} name={name} user={user} />
      <ClusterEntryList
        entries={(schedule.entries ?? []) as ClusterEntry[]}
        disabled={isSending}
        onOpen={(entry) => setOpen({ entry })}
        onDeleted={(entry) => keep(entry, true)}
      />
      <ScheduleButtons
        disabled={isSending}
        hasEdits={hasEdits}
        onAdd={() => setOpen({})}
        close={close}
        delete={canDelete}
        onAction={(action) => {
          if (view) keepEdits(view);
          onAction?.(action);
        }}
      />
      {open && (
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
    </div>
  );
}
