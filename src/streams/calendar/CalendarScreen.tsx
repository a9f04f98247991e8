import { useMediaQuery } from "@mui/material";
import { useState, useSyncExternalStore } from "react";
import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { useSession } from "../../core/server/useSession";
import { text } from "../../core/support/documents/documentShape";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import { followLayers, openLayers } from "../../ui/dialogs/openLayers";
import CalendarOnPhone from "./CalendarOnPhone";
import CalendarOnWeb from "./CalendarOnWeb";
import { useCalendarPlace } from "./useCalendarPlace";

/** What the calendar asks for: five weeks and the days beside them, from "$date" on, and an agenda. */
type CalendarQueries = { month: string; agenda: string };

export type CalendarProps = CalendarQueries & { place: ReturnType<typeof useCalendarPlace> };

/** What is planned and done, day by day: as a list from today on, or as a month. */
export default function CalendarScreen({ opts }: { opts?: string }) {
  const queries = useQueries(opts);
  // Whoever turns their tablet has the other calendar, at the same place.
  const place = useCalendarPlace();
  const isNarrow = useMediaQuery(LayoutMetrics.narrowWindow, { noSsr: true });
  const isPrinting = useMediaQuery("print", { noSsr: true });
  // Paper is narrower than most windows. The other calendar would be on it before it has anything to show.
  const [isList, setList] = useState(isNarrow);
  // An editor stands in its calendar: whoever turns their phone while they write would find it gone.
  const isCovered = useSyncExternalStore(followLayers, () => openLayers().length > 0);
  if (!isPrinting && !isCovered && isList !== isNarrow) setList(isNarrow);
  const Calendar = Platform.isWeb && !isList ? CalendarOnWeb : CalendarOnPhone;
  return <Calendar {...queries} place={place} />;
}

/** The menu entry's query; without one, what concerns the signed-in person. */
function useQueries(opts = ""): CalendarQueries {
  const { query } = useSession().getNavigationOptions(opts);
  const base = ProgramQueryRewriter.updateDispatchQuery(text(query, "Calendar.query"), {});
  return {
    month: `${base || "current user, all swimlanes"} from $date to +36 days`,
    agenda: base ? `${base} from $span` : "current user, all swimlanes $span",
  };
}
