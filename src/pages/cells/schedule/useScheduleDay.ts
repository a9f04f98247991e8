import { useMemo } from "react";
import { usePage } from "../../host/usePage";
import type { CellProps } from "../CellProps";
import { ScheduleEntries } from "./ScheduleEntries";
import { ScheduleMatcher } from "./ScheduleMatcher";
import type { ScheduleSettings } from "./ScheduleViewProps";

/** The page's day, made from the cell's data source. */
export function useScheduleDay({ cell, date }: CellProps<ScheduleSettings>) {
  const data = usePage((page) => page.data);
  return useMemo(() => {
    const connected = { cell, data, date };
    const [display] = ScheduleMatcher.findMatching(connected, cell.filter);
    const complete = ScheduleMatcher.findMatching(connected, cell.completions);
    return {
      display,
      slots: ScheduleEntries.entries(cell.schedule ?? [], complete, display),
      all: ScheduleMatcher.connectedData(connected),
    };
  }, [cell, data, date]);
}
