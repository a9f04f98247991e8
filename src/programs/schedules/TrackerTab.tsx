import { Button } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import TrackerForm from "../../dispatch/form/TrackerForm";
import ActivityBar from "../../ui/components/ActivityBar";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import ScheduleSaveButton from "./ScheduleSaveButton";
import { readTrackerData, toWire } from "./scheduleOptions";
import TrackerMenu from "./TrackerMenu";
import { type EditedSchedule, type ScheduleHost, useScheduleDraft } from "./useScheduleDraft";
import "./schedules.css";

/** What the entries of a schedule are entries of, and the values that they start with. */
export default function TrackerTab(props: ScheduleHost) {
  const edited = useScheduleDraft(props);
  const [isOpen, setOpen] = useState(false);
  const opener = useRef<HTMLButtonElement>(null);
  const { schedule, edition, isSending, change, saveByKey } = edited;
  if (!schedule) return null;

  const choose = (trackerId: string | null = null) => change((now) => ({ ...now, trackerId }));
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: listens to the keys of the fields inside
    <div className="schedule-tab" onKeyDown={saveByKey}>
      <ActivityBar active={isSending} />
      <div className="schedule-buttons">
        <Button ref={opener} variant="outlined" aria-haspopup="menu" onClick={() => setOpen(true)}>
          {schedule.trackerId ? (
            <FormattedMessage id="schedules.change-tracker" defaultMessage="Change tracker" />
          ) : (
            <FormattedMessage id="schedules.no-tracker" defaultMessage="No tracker set" />
          )}
        </Button>
        {schedule.trackerId && (
          <Button onClick={() => choose()}>
            <FormattedMessage id="schedules.clear-tracker" defaultMessage="Clear tracker" />
          </Button>
        )}
        <ScheduleSaveButton {...edited} />
      </div>
      {isOpen && (
        <TrackerMenu
          open
          trackerId={schedule.trackerId}
          anchor={opener.current}
          toggle={() => setOpen(false)}
          onChange={(trackerId) => {
            setOpen(false);
            choose(trackerId);
          }}
        />
      )}
      <div className="schedule-tracker">
        <StartingValues key={edition} schedule={schedule} change={change} />
      </div>
    </div>
  );
}

type StartingValuesProps = Pick<EditedSchedule, "change"> & { schedule: DispatchCluster };

function StartingValues({ schedule, change }: StartingValuesProps) {
  const { trackerId } = schedule;
  const [stored] = useState(() => ({ trackerId, values: readTrackerData(schedule) }));
  return (
    <TrackerForm
      trackerId={trackerId}
      seed={trackerId === stored.trackerId ? stored.values : undefined}
      onChange={(values) => change((now) => toWire(now, { trackerData: JSON.stringify(values) }))}
      // A tracker that is gone has no id, and the schedule keeps what it has.
      onChangeTracker={(id) => id && change((now) => ({ ...now, trackerId: id }))}
    />
  );
}
