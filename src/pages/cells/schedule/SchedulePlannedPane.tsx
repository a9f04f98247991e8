/*
 * Shows the plan of a day as a list or by hours, with a button to change it. The view is held here
 * and picks the drawing, while the presence of a plan picks the button: edit if there is one, add
 * if not. Both call the same onPlan, so the caller has to tell the cases apart.
 */
import { useState } from "react";
import { defineMessages } from "react-intl";
import { useOffersEntry } from "../useOffersEntry";
import ScheduleActionButton from "./ScheduleActionButton";
import ScheduleCalendarView from "./ScheduleCalendarView";
import ScheduleLineList from "./ScheduleLineList";
import ScheduleTimelineBars from "./ScheduleTimelineBars";
import type { ScheduleView, ScheduleViewProps } from "./ScheduleViewProps";
import ScheduleViewToggle from "./ScheduleViewToggle";

const labels = defineMessages({
  edit: { id: "button.edit-schedule", defaultMessage: "Edit schedule" },
  add: { id: "button.add-schedule", defaultMessage: "Add schedule" },
});

/** The plan alone, and the way to change it. */
export default function SchedulePlannedPane({ onPlan, ...day }: ScheduleViewProps & { onPlan: () => void }) {
  // Kept by this pane alone; a view chosen in a menu doesn't reach it, unlike ScheduleViewSwitch.
  const [view, setView] = useState<ScheduleView>("list");
  // Counts only while there is no plan; an existing one has its edit button regardless.
  const isOffered = useOffersEntry(day.cell.addSchedule?.tracker);
  return (
    <>
      <ScheduleViewToggle view={view} onChange={setView} />
      {day.display && <ScheduleActionButton icon="fal fa-edit" label={labels.edit} onClick={onPlan} />}
      {!day.display && isOffered && (
        <ScheduleActionButton icon="fal fa-plus" label={labels.add} color="secondary" onClick={onPlan} />
      )}
      {view === "grid" ? (
        <ScheduleCalendarView {...day} variant="planned" />
      ) : (
        <>
          {day.display && <ScheduleTimelineBars slots={day.slots} ranges={["startPlanned"]} />}
          <ScheduleLineList {...day} variant="planned" />
        </>
      )}
    </>
  );
}
