import { useToday } from "../../../core/support/dates/useToday";
import DispatchListFromDate from "../../../streams/calendar/DispatchListFromDate";
import type { CellProps } from "../CellProps";
import CellTitle from "../CellTitle";
import { listHeight } from "../listHeight";

type CalendarSettings = { query?: string };

/** What comes from now on, as an agenda. */
export default function MarkupCalendar({ cell, context }: CellProps<CalendarSettings>) {
  const today = useToday();
  return (
    <>
      <CellTitle cell={cell} />
      <DispatchListFromDate ctx={today} query={cell.query} context={context} height={listHeight(cell)} />
    </>
  );
}
