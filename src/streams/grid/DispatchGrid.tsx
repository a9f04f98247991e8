import { useMemo } from "react";
import { useSession } from "../../core/server/useSession";
import type { Dayjs } from "../../core/support/dates/dates";
import { type ViewChooserEntry, viewEntries } from "../../dispatch/chooser/ViewChooserEntry";
import type { DispatchQuestion } from "../../dispatch/service/useDispatchAnswers";
import NoView from "./NoView";
import WeekBoard from "./WeekBoard";

/** Somebody elsewhere may have written their day, the one beside, on what begins in the reader's week. */
const weekOf = ({ query }: ViewChooserEntry, firstDay: Dayjs): DispatchQuestion => ({
  query: query && `${query} from $date to +8 days`,
  date: firstDay.subtract(1, "day"),
});

/** A week of people and swimlanes, for the views that the menu entry offers. */
export default function DispatchGrid({ opts = "" }: { opts?: string }) {
  const { queries } = useSession().getNavigationOptions(opts);
  const views = useMemo(() => viewEntries(queries, "Grid.queries") ?? [], [queries]);
  if (views.length === 0) return <NoView />;
  return <WeekBoard key={opts} id={opts} views={views} questionOf={weekOf} hasSwimlanes />;
}
