import { createContext } from "react";
import type { ScheduleView } from "./ScheduleViewProps";

/** Where a board keeps the view that its menu chose, for the rows that only scrolling brings. */
export const BoardView = createContext<{ current?: ScheduleView }>({});

/** The view that a choice in a menu switches schedules to, if it is meant for them. */
export function chosenView(id: string, parameter?: string): ScheduleView | undefined {
  if (id !== "scheduleView" || !parameter) return undefined;
  return parameter === "list" ? "list" : "grid";
}
