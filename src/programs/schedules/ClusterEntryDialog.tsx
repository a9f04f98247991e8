import { LinearProgress } from "@mui/material";
import { useState } from "react";
import { Log } from "../../core/support/Log";
import { timeDelta } from "../../core/support/minutesOfDay";
import ResponsiveDialog from "../../ui/components/ResponsiveDialog";
import SaveFailed from "../../ui/components/SaveFailed";
import FieldInput from "../../ui/forms/FieldInput";
import { type ClusterEntry, ClusterEntryUserService } from "./ClusterEntryUserService";
import DayMaskField from "./DayMaskField";
import TimeOfDayField from "./TimeOfDayField";
import "./schedules.css";

type ClusterEntryDialogProps = { entry: ClusterEntry; close: (saved?: ClusterEntry) => void };

/** One recurring entry of a schedule. */
export default function ClusterEntryDialog({ entry, close }: ClusterEntryDialogProps) {
  const [edited, setEdited] = useState(entry);
  const [state, setState] = useState<"ready" | "saving" | "failed">("ready");
  const { body, startTime, endTime, dayMask } = edited;
  const change = (field: string, value: unknown) => setEdited((earlier) => ({ ...earlier, [field]: value }));
  const hasRange = typeof startTime === "number" && typeof endTime === "number" && startTime < endTime;

  const save = async () => {
    setState("saving");
    try {
      close(await ClusterEntryUserService.Instance.store(edited));
    } catch (failure) {
      Log.error(failure);
      setState("failed");
    }
  };
  return (
    <ResponsiveDialog
      open
      variant="fluid"
      title={body || "Schedule"}
      close={() => close()}
      onSave={save}
      pristine={edited === entry || !hasRange || state === "saving"}
    >
      <div className="schedule-entry">
        {state === "saving" && <LinearProgress />}
        {state === "failed" && <SaveFailed />}
        <FieldInput label="Name" value={body ?? ""} onChange={({ target }) => change("body", target.value)} />
        <div className="schedule-fields">
          <TimeOfDayField field="startTime" label="Start" value={startTime} change={change} />
          <TimeOfDayField field="endTime" label="End" value={endTime} change={change} />
          <span>{timeDelta(startTime, endTime) ?? "Invalid"}</span>
        </div>
        <DayMaskField field="dayMask" label="Days" value={dayMask} change={change} />
      </div>
    </ResponsiveDialog>
  );
}
