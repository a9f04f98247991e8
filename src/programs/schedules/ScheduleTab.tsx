import { Button, IconButton, LinearProgress } from "@mui/material";
import { useState } from "react";
import { Log } from "../../core/support/Log";
import { dayMask, timeDelta, timeRange } from "../../core/support/minutesOfDay";
import FaIcon from "../../ui/components/FaIcon";
import FieldInput from "../../ui/forms/FieldInput";
import FormField from "../../ui/forms/FormField";
import TimeZoneSelect, { guessedTimeZone } from "../../ui/forms/TimeZoneSelect";
import ClusterEntryDialog from "./ClusterEntryDialog";
import { type ClusterEntry, ClusterEntryUserService } from "./ClusterEntryUserService";
import DateRangeField from "./DateRangeField";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import { withTracker } from "./scheduleOptions";
import "./schedules.css";

export type ScheduleTabProps = {
  view: DispatchCluster;
  /** Rejects when the schedule isn't stored. */
  save: (schedule: DispatchCluster) => Promise<void>;
  onAction: (name: "close" | "delete") => void;
};

const newEntry: ClusterEntry = { body: "", startTime: 480, endTime: 540, dayMask: 0 };

/** The editor of a schedule and its entries. */
export default function ScheduleTab({ view, save, onAction }: ScheduleTabProps) {
  const [schedule, setSchedule] = useState(() => ({ ...view, tz: view.tz || guessedTimeZone() }));
  const [state, setState] = useState<"pristine" | "changed" | "saving" | "failed">("pristine");
  const [edited, setEdited] = useState<ClusterEntry>();
  const [deleting, setDeleting] = useState<ClusterEntry>();
  const [isLeaving, setLeaving] = useState(false);
  const isSaving = state === "saving";
  const entries = (schedule.entries ?? []).toSorted((a, b) => ((a.body ?? "") < (b.body ?? "") ? -1 : 1));

  const change = (field: string, value: unknown) => {
    setSchedule((earlier) => ({ ...earlier, [field]: value }));
    setState("changed");
  };
  const store = async (changed: typeof schedule) => {
    setSchedule(changed);
    setState("saving");
    try {
      await save(withTracker(changed));
      setState("pristine");
    } catch (failure) {
      Log.error(failure);
      setState("failed");
    }
  };
  const keep = (entry?: ClusterEntry) => {
    setEdited(undefined);
    if (!entry) return;
    const others = entries.filter(({ id }) => id !== entry.id);
    store({ ...schedule, entries: [...others, entry as (typeof entries)[number]] });
  };
  const remove = async (entry: ClusterEntry) => {
    setState("saving");
    try {
      await ClusterEntryUserService.Instance.remove(entry);
    } catch (failure) {
      Log.error(failure);
      setState("failed");
      return;
    }
    setDeleting(undefined);
    store({ ...schedule, entries: entries.filter(({ id }) => id !== entry.id) });
  };

  return (
    <div className="schedule-tab">
      {isSaving && <LinearProgress />}
      <div className="schedule-fields">
        <FieldInput
          label="Schedule name"
          value={schedule.name ?? ""}
          onChange={({ target }) => change("name", target.value)}
        />
        <TimeZoneSelect field="tz" label="Timezone" value={schedule.tz} change={change} />
        <DateRangeField
          start={schedule.startDate}
          end={schedule.endDate}
          onChange={(startDate, endDate) => {
            setSchedule((earlier) => ({ ...earlier, startDate, endDate }));
            setState("changed");
          }}
        />
        <FormField
          field="trackerId"
          display="trackers"
          label="Tracker"
          value={schedule.trackerId}
          enum={[{ value: "", display: "Not set" }]}
          change={(field, value) => change(field, value || null)}
        />
        <Button
          variant="contained"
          disabled={isSaving || state === "pristine"}
          color={state === "failed" ? "error" : "primary"}
          onClick={() => store(schedule)}
        >
          {state === "failed" ? "Failed" : "Save"}
        </Button>
      </div>
      <ul className="schedule-entries">
        {entries.map((entry) => (
          <li key={entry.id}>
            <button
              type="button"
              className="plain-button"
              disabled={isSaving}
              onClick={() => setEdited(entry)}
            >
              <strong>{entry.body || "---"}</strong>
              <span>{dayMask(entry.dayMask).join(", ")}</span>
              <span>{timeRange(entry.startTime, entry.endTime)}</span>
              <small className="text-muted">{timeDelta(entry.startTime, entry.endTime)}</small>
            </button>
            {deleting === entry ? (
              <>
                <Button color="error" disabled={isSaving} onClick={() => remove(entry)}>
                  Delete
                </Button>
                <Button disabled={isSaving} onClick={() => setDeleting(undefined)}>
                  Cancel
                </Button>
              </>
            ) : (
              <IconButton
                aria-label={`Delete ${entry.body}`}
                disabled={isSaving}
                onClick={() => setDeleting(entry)}
              >
                <FaIcon icon="far fa-times" />
              </IconButton>
            )}
          </li>
        ))}
      </ul>
      <div className="schedule-buttons">
        <Button
          variant="outlined"
          disabled={isSaving}
          onClick={() => setEdited({ ...newEntry, dispatchClusterId: schedule.id })}
        >
          Add schedule
        </Button>
        {isLeaving ? (
          <>
            <Button onClick={() => setLeaving(false)}>Cancel</Button>
            <Button color="error" onClick={() => onAction("delete")}>
              Yes, really delete
            </Button>
          </>
        ) : (
          <>
            <Button onClick={() => onAction("close")}>Close</Button>
            <Button color="error" onClick={() => setLeaving(true)}>
              Delete
            </Button>
          </>
        )}
      </div>
      {edited && <ClusterEntryDialog entry={edited} close={keep} />}
    </div>
  );
}
