import { useEffect, useState } from "react";
import ActivityBar from "../../ui/components/ActivityBar";
import DraftNotice from "../../ui/components/DraftNotice";
import { editsOf, keepEdits } from "./keptEdits";
import type { ScheduleButtonsProps } from "./ScheduleButtons";
import ScheduleEditor from "./ScheduleEditor";
import type { ScheduleFieldsProps } from "./ScheduleFields";
import ScheduleSaveButton from "./ScheduleSaveButton";
import { contentOf } from "./scheduleDraft";
import { type ScheduleHost, useScheduleDraft } from "./useScheduleDraft";

type ScheduleTabProps = ScheduleHost &
  Pick<ScheduleFieldsProps, "opts" | "name" | "user"> &
  Pick<ScheduleButtonsProps, "close" | "delete" | "onAction">;

/** The editor of a schedule that saves it by itself. Its host says which fields and buttons it has. */
export default function ScheduleTab(props: ScheduleTabProps) {
  const { view, opts, name, user, close, delete: canDelete, onAction } = props;
  const [kept, setKept] = useState(() => editsOf(view?.id).read());
  const edited = useScheduleDraft(props, kept?.content);
  const { schedule, isSending, isChanged, change, store, saveByKey } = edited;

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

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: listens to the keys of the fields inside
    <div className="schedule-tab" onKeyDown={saveByKey}>
      <ActivityBar active={isSending} />
      {kept && <DraftNotice writtenAt={kept.writtenAt} onDiscard={edited.startOver} />}
      <ScheduleEditor
        schedule={schedule}
        change={change}
        onEntries={(edit) => store((now) => ({ ...now, entries: edit(now.entries) }))}
        isSending={isSending}
        saveButton={<ScheduleSaveButton {...edited} />}
        opts={opts}
        name={name}
        user={user}
        hasEdits={hasEdits}
        close={close}
        delete={canDelete}
        onAction={(action) => {
          if (view) keepEdits(view);
          onAction?.(action);
        }}
      />
    </div>
  );
}
