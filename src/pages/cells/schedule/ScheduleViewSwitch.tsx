/*
 * Draws a day's plan together with what was done, as bars and lines or as a grid of hours. The
 * view starts from the board or the prop; after that the toggle changes this switch alone, and a
 * bus event changes every one that is mounted.
 */
import { useContext, useState } from "react";
import { EventBus } from "../../../core/support/events/EventBus";
import { useBusEvent } from "../../../core/support/events/useBusEvent";
import { BoardView, chosenView } from "./boardView";
import ScheduleCalendarView from "./ScheduleCalendarView";
import ScheduleLineList from "./ScheduleLineList";
import ScheduleTimelineBars from "./ScheduleTimelineBars";
import type { ScheduleView, ScheduleViewProps } from "./ScheduleViewProps";
import ScheduleViewToggle from "./ScheduleViewToggle";

type ScheduleViewSwitchProps = ScheduleViewProps & { view?: ScheduleView; compact?: boolean };

/** The plan and what became of it, as a list or by hours. The menu of a page grid switches all of them at once. */
export default function ScheduleViewSwitch({
  view: first = "list",
  compact,
  ...day
}: ScheduleViewSwitchProps) {
  const board = useContext(BoardView);
  // Read on the first render only. The board comes before the prop, so that a row mounted later
  // starts in the view already chosen for the others.
  const [view, setView] = useState(() => board.current ?? first);
  // A choice meant for something else yields undefined and leaves the shown view as it is.
  useBusEvent(EventBus.ViewChange, (_event, id, parameter) =>
    setView((shown) => chosenView(id, parameter) ?? shown),
  );
  // hideSwitch takes away only the buttons; a choice in the menu still switches the view.
  return (
    <>
      <ScheduleViewToggle view={view} hideSwitch={day.cell.options?.hideSwitch} onChange={setView} />
      {view === "grid" ? (
        <ScheduleCalendarView {...day} variant="merged" />
      ) : (
        <>
          {day.display && <ScheduleTimelineBars slots={day.slots} ranges={["startActual", "startPlanned"]} />}
          <ScheduleLineList {...day} variant="merged" compact={compact} />
        </>
      )}
    </>
  );
}
