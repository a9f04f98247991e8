import { type CSSProperties, memo, useDeferredValue, useMemo, useRef } from "react";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { useTimeZone } from "../../core/support/dates/useToday";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { useDispatches } from "../../dispatch/service/useDispatches";
import { classNames } from "../../ui/layout/classNames";
import { useAccent } from "../../ui/styles/useAccent";
import { CardDialogs } from "../cards/CardDialogs";
import AnswerState from "./AnswerState";
import DayDispatchList from "./DayDispatchList";
import DayTitle from "./DayTitle";
import MonthGrid from "./MonthGrid";
import { buildWeek, buildWeeks, groupByDay } from "./monthDays";
import Swipeable from "./Swipeable";
import "./month.css";

type CalendarMonthProps = {
  /** The grid begins with the week of this date and names its month. */
  ctx: Dayjs;
  /** The chosen day. */
  day?: Dayjs;
  /** Gets nothing when the day is closed. */
  onSelect: (day?: Dayjs) => void;
  query: string;
  /** The chosen day's dispatches stand beside the grid; else they stand below, and the grid shows its week alone. */
  horizontal?: boolean;
  largeDay?: boolean;
  /** What the day's list leaves of the window's height, in px. */
  margin?: number;
  /** A swipe, one step on or back. */
  onJump?: (step: 1 | -1) => void;
};

const none: readonly Dispatch[] = [];
/** What stands above and below the weeks, in px. */
const aroundWeeks = { beside: 130, alone: 170 };

/** Five weeks with their dispatches, and those of the chosen day in full. */
export default memo(function CalendarMonth(props: CalendarMonthProps) {
  const { ctx, day, onSelect, query, horizontal, largeDay, margin, onJump } = props;
  const accent = useAccent();
  const firstDay = machineFormat(ctx.startOf("week"));
  const { data: dispatches = none, ...state } = useDispatches(
    // Somebody elsewhere may have written the day before on what begins in the reader's first hours.
    { query, date: ctx.startOf("week").subtract(1, "day") },
    { keep: true },
  );
  const isWeek = day !== undefined && !horizontal;
  const firstOfWeek = isWeek ? machineFormat(day.startOf("week")) : undefined;
  const zone = useTimeZone();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a day begins at another moment elsewhere
  const weeks = useMemo(
    () => (firstOfWeek ? [buildWeek(dayjs(firstOfWeek))] : buildWeeks(dayjs(firstDay))),
    [firstOfWeek, firstDay, zone],
  );
  const chosen = day && machineFormat(day);
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  const byDay = useMemo(() => groupByDay(dispatches), [dispatches, zone]);
  // The day is marked at once; its cards take longer.
  const listed = useDeferredValue(byDay.get(chosen ?? "") ?? (state.isComplete ? none : undefined));
  const listedDay = useDeferredValue(chosen);
  const grid = useRef<HTMLTableElement>(null);
  const close = () => {
    grid.current?.querySelector<HTMLElement>(".active .month-day")?.focus();
    onSelect(undefined);
  };

  const style = {
    ...accent,
    "--header": `${LayoutMetrics.header}px`,
    "--weeks": LayoutMetrics.calcHeight(
      LayoutMetrics.header,
      horizontal ? aroundWeeks.beside : aroundWeeks.alone,
    ),
  } as CSSProperties;
  return (
    <CardDialogs>
      <div className={classNames("month", horizontal && "month-beside")} style={style}>
        <Swipeable onSwipe={onJump}>
          <AnswerState {...state} />
          <MonthGrid
            ref={grid}
            weeks={weeks}
            // The header above names the day's month, or that in which the first week ends.
            month={isWeek ? day : ctx.endOf("week")}
            chosen={chosen}
            byDay={byDay}
            large={largeDay}
            onSelect={onSelect}
          />
        </Swipeable>
        {day && (
          <section>
            <DayTitle day={day} onClose={horizontal ? undefined : close} />
            <DayDispatchList
              // Another day is read from its first entry on.
              key={listedDay}
              // That the day before had no entries says nothing of this one.
              ls={listed === none && byDay.has(chosen ?? "") ? undefined : listed}
              margin={margin ?? (horizontal ? 480 : 340)}
              className={horizontal ? "mx-2 my-1" : "my-1"}
            />
          </section>
        )}
      </div>
    </CardDialogs>
  );
});
