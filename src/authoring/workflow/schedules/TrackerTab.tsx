import { Button } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import type { AdminTabProps } from "../../../admin/frame/AdminTabProps";
import TrackerForm from "../../../dispatch/form/TrackerForm";
import type { DispatchCluster } from "../../../programs/schedules/DispatchClusterUserModel";
import { readOptions, readTrackerData, toWire } from "../../../programs/schedules/scheduleOptions";
import { FieldKind } from "../../../ui/forms/FieldKind";
import FieldValueDisplay from "../../../ui/forms/FieldValueDisplay";
import { useEdition } from "../../../ui/forms/useEdition";
import TrackerMenu from "./TrackerMenu";
import "../../../programs/schedules/schedules.css";

/** What the dispatches of a schedule are entries of, and the values that they start with. */
export default function TrackerTab({ view, draft }: AdminTabProps) {
  const [isOpen, setOpen] = useState(false);
  const [picked, setPicked] = useState<string>();
  const opener = useRef<HTMLButtonElement>(null);
  const schedule = draft.record as DispatchCluster;
  const choose = (trackerId: string | null = null) => draft.change(toWire({ ...schedule, trackerId }));
  return (
    <div className="schedule-tab">
      <div className="schedule-buttons">
        {schedule.trackerId && (
          <strong>
            <FieldValueDisplay display={FieldKind.TRACKERS} value={schedule.trackerId} />
          </strong>
        )}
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
      </div>
      {isOpen && (
        <TrackerMenu
          open
          trackerId={schedule.trackerId}
          anchor={opener.current}
          toggle={() => setOpen(false)}
          onChange={(trackerId) => {
            setOpen(false);
            setPicked(trackerId);
            choose(trackerId);
          }}
        />
      )}
      {schedule.trackerId && (
        <StartingValues
          key={`${view.id} ${schedule.trackerId}`}
          schedule={schedule}
          isPicked={picked === schedule.trackerId}
          onChange={(trackerData) => draft.change(toWire(schedule, { trackerData }))}
        />
      )}
    </div>
  );
}

type StartingValuesProps = {
  schedule: DispatchCluster;
  isPicked: boolean;
  onChange: (trackerData: string) => void;
};

/** The tracker's form. */
function StartingValues({ schedule, isPicked, onChange }: StartingValuesProps) {
  const { trackerData } = readOptions(schedule);
  const { edition, expect } = useEdition(trackerData);
  // What the form fills in by itself goes with a tracker that was just picked. A look at an older one changes nothing.
  const isTouched = useRef(isPicked);
  const touch = () => {
    isTouched.current = true;
  };
  return (
    <div className="schedule-tracker" onFocusCapture={touch} onPointerDownCapture={touch}>
      <TrackerForm
        key={edition}
        trackerId={schedule.trackerId}
        seed={readTrackerData(schedule)}
        onChange={(values) => {
          const text = JSON.stringify(values);
          if (!isTouched.current || text === (trackerData ?? "{}")) return;
          expect(text);
          onChange(text);
        }}
      />
    </div>
  );
}
