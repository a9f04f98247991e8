import { IconButton } from "@mui/material";
import { useCallback, useMemo, useState } from "react";
import { useIntl } from "react-intl";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates";
import { LanguageDateFormats } from "../../core/support/LanguageDateFormats";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchSourceHOC from "../../dispatch/service/DispatchSourceHOC";
import FaIcon from "../../ui/components/FaIcon";
import WeekdayHeader from "../../ui/components/WeekdayHeader";
import DayDispatchList from "./DayDispatchList";
import MonthCell from "./MonthCell";
import { buildWeek, buildWeeks, groupByDay, type MonthDay } from "./monthDays";
import Swipeable from "./Swipeable";
import "./month.css";

export type CalendarMonthProps = {
  /** The grid begins with the week of this date and names its month. */
  ctx: Dayjs;
  query: string;
  /** The chosen day's dispatches stand beside the grid. */
  horizontal?: boolean;
  largeDay?: boolean;
  /** What the day's list leaves of the window's height, in px. */
  margin?: number;
  /** Begins with today chosen. */
  autoSelect?: boolean;
  /** False: a day was chosen, and the grid shows its week alone. */
  showTimeline?: (isMonth: boolean) => void;
  /** A swipe, one step on or back. */
  onJump?: (step: 1 | -1) => void;
};

const mostDispatches = 10_000;

/** Five weeks with their dispatches, and those of the chosen day in full. */
export default function CalendarMonth(props: CalendarMonthProps) {
  const { ctx, query, horizontal, largeDay, margin, autoSelect, showTimeline, onJump } = props;
  const [answer, setAnswer] = useState<Dispatch[]>([]);
  const [selected, setSelected] = useSelectedDay(ctx, autoSelect);
  const days = useMemo(() => groupByDay(answer), [answer]);
  const firstDay = machineFormat(ctx.startOf("week"));
  const weeks = useMemo(
    () => (selected && !horizontal ? [buildWeek(selected.startOf("week"))] : buildWeeks(dayjs(firstDay))),
    [selected, horizontal, firstDay],
  );
  // The header above names the month in which the first week ends.
  const month = machineFormat(ctx.endOf("week"), "YYYY-MM");
  const selectedKey = selected && machineFormat(selected);

  const select = useCallback(
    ({ date }: MonthDay) => {
      setSelected(date);
      showTimeline?.(false);
    },
    [setSelected, showTimeline],
  );
  const clear = () => {
    showTimeline?.(true);
    setSelected(undefined);
  };
  const grid = (
    <table className={largeDay ? "month-grid large" : "month-grid"}>
      <WeekdayHeader />
      <tbody>
        {weeks.map((week) => (
          <tr key={week[0]?.key}>
            {week.map((day) => (
              <MonthCell
                key={day.key}
                day={day}
                month={month}
                isActive={day.key === selectedKey}
                dispatches={days.get(day.key)}
                large={largeDay}
                onSelect={select}
              />
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  );
  const ofDay = selected && (
    <>
      <DayTitle day={selected} onClear={horizontal ? undefined : clear} />
      <DayDispatchList
        ls={days.get(selectedKey!) ?? []}
        margin={margin ?? (horizontal ? 480 : 340)}
        className={horizontal ? "mx-2 my-1" : "my-1"}
      />
    </>
  );
  return (
    <div className={horizontal ? "month-beside" : undefined}>
      <DispatchSourceHOC
        query={query}
        id={`${query}:${firstDay}`}
        date={ctx}
        granularity="week"
        limit={mostDispatches}
        onData={(list, meta) => meta.date === firstDay && setAnswer(list)}
      />
      <Swipeable onSwipe={onJump}>{grid}</Swipeable>
      <div>{ofDay}</div>
    </div>
  );
}

/** The chosen day moves along when the grid moves. */
function useSelectedDay(ctx: Dayjs, autoSelect?: boolean) {
  const [selection, setSelection] = useState<{ day?: Dayjs; ctx: Dayjs }>(() => ({
    day: autoSelect ? dayjs().startOf("day") : undefined,
    ctx,
  }));
  let { day } = selection;
  if (!ctx.isSame(selection.ctx, "day")) {
    const moved = Math.round(ctx.startOf("day").diff(selection.ctx.startOf("day"), "day", true));
    day = day?.add(moved, "day");
    setSelection({ day, ctx });
  }
  const choose = useCallback((next?: Dayjs) => setSelection((now) => ({ ...now, day: next })), []);
  return [day, choose] as const;
}

function DayTitle({ day, onClear }: { day: Dayjs; onClear?: () => void }) {
  const { formatMessage } = useIntl();
  return (
    <div className="month-title">
      <h2>{day.format(LanguageDateFormats.formatForLang("weekday"))}</h2>
      {onClear && (
        <IconButton
          aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
          onClick={onClear}
        >
          <FaIcon icon="far fa-times" />
        </IconButton>
      )}
    </div>
  );
}
