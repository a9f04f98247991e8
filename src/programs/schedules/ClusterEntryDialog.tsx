import { useRef, useState } from "react";
import { useIntl } from "react-intl";
import { timeDelta } from "../../core/support/dates/minutesOfDay";
import { Log } from "../../core/support/Log";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import DayMaskField from "../../ui/forms/dates/DayMaskField";
import TimeField from "../../ui/forms/dates/TimeField";
import FieldInput from "../../ui/forms/FieldInput";
import FormField from "../../ui/forms/FormField";
import { isComposing } from "../../ui/keyboard/isComposing";
import ActivityBar from "../../ui/loading/ActivityBar";
import SaveFailed from "../../ui/notices/SaveFailed";
import { tellUnsaved } from "../../ui/notices/tellUnsaved";
import { changeEntry, createEntry } from "./clusterEntries";
import type { ClusterEntry } from "./clusterEntryMutations";
import "./schedules.css";

export type ClusterEntryDialogProps = {
  create?: boolean;
  view?: ClusterEntry;
  dispatchClusterId: string;
  close: (stored?: ClusterEntry) => void;
};

const newEntry: ClusterEntry = { body: "", startTime: 480, endTime: 540, dayMask: 0 };
const wholeDay = 1440;

/** Makes or changes one entry of a schedule. */
export default function ClusterEntryDialog(props: ClusterEntryDialogProps) {
  const { create, view, dispatchClusterId, close } = props;
  const [entry, setEntry] = useState(create || !view ? newEntry : view);
  const [failure, setFailure] = useState<unknown>();
  const [state, setState] = useState<"unchanged" | "changed" | "sending" | "failed">("unchanged");
  const { formatMessage } = useIntl();
  /** Missing once the dialog was left. */
  const place = useRef<HTMLDivElement>(null);

  const { startTime } = entry;
  // An entry can last until midnight, and none ends when its day begins.
  const endTime = entry.endTime === 0 ? wholeDay : entry.endTime;
  const hasTimes = typeof startTime === "number" && typeof endTime === "number";
  // An entry over midnight that was made elsewhere can keep its times.
  const areAsStored = startTime === view?.startTime && entry.endTime === view?.endTime;
  const isBackwards = hasTimes && endTime <= startTime && !areAsStored;
  const canSave = hasTimes && !isBackwards && (state === "changed" || state === "failed");

  const change = (field: string, value: unknown) => {
    setEntry((now) => ({ ...now, [field]: value }));
    setState("changed");
  };
  const save = async () => {
    setState("sending");
    const changed: ClusterEntry = { ...entry, dispatchClusterId, endTime };
    try {
      const stored = view
        ? await changeEntry(view, { ...changed, id: view.id })
        : { ...changed, id: await createEntry(changed) };
      if (stored) close(stored);
      else setState("changed");
    } catch (reason) {
      if (!place.current) return tellUnsaved(reason);
      Log.error(reason);
      setFailure(reason);
      setState("failed");
    }
  };
  const name = formatMessage({ id: "form.name", defaultMessage: "Name" });
  return (
    <ResponsiveDialog
      open
      title={
        entry.id
          ? formatMessage({ id: "button.edit-schedule", defaultMessage: "Edit schedule" })
          : formatMessage({ id: "button.add-schedule", defaultMessage: "Add schedule" })
      }
      close={() => close()}
      confirm={state !== "unchanged"}
      onSave={save}
      pristine={!canSave}
    >
      <div ref={place} className="schedule-entry">
        <ActivityBar active={state === "sending"} />
        {state === "failed" && <SaveFailed failure={failure} />}
        <FieldInput
          autoFocus={!entry.id}
          label={name}
          value={entry.body ?? ""}
          onChange={({ target }) => change("body", target.value)}
          onKeyDown={(event) => event.key === "Enter" && !isComposing(event) && canSave && save()}
        />
        <div className="schedule-entry-times">
          <TimeField
            label={formatMessage({ id: "label.start", defaultMessage: "Start" })}
            value={startTime}
            onPick={(time) => change("startTime", time)}
            onType={(time) => change("startTime", time)}
          />
          <TimeField
            label={formatMessage({ id: "label.end", defaultMessage: "End" })}
            value={endTime}
            onPick={(time) => change("endTime", time)}
            onType={(time) => change("endTime", time)}
          />
          <FormField
            field="duration"
            display="readonly"
            label={formatMessage({ id: "schedules.duration", defaultMessage: "Duration" })}
            value={
              timeDelta(startTime, endTime) ??
              formatMessage({ id: "schedules.invalid", defaultMessage: "Invalid" })
            }
            change={change}
          />
        </div>
        {isBackwards && (
          <p role="alert" className="text-danger">
            {formatMessage({
              id: "schedules.end-first",
              defaultMessage: "The end has to be later than the start.",
            })}
          </p>
        )}
        <DayMaskField
          field="dayMask"
          label={formatMessage({ id: "schedules.days", defaultMessage: "Days" })}
          value={entry.dayMask}
          change={change}
        />
      </div>
    </ResponsiveDialog>
  );
}
