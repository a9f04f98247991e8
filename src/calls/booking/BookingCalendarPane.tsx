import { Alert, useMediaQuery } from "@mui/material";
import { useMemo } from "react";
import { FormattedMessage } from "react-intl";
import { useAppContext } from "../../core/server/useSession";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { useDispatches } from "../../dispatch/service/useDispatches";
import { buildWeeks, groupByDay } from "../../streams/calendar/monthDays";
import Swipeable from "../../streams/calendar/Swipeable";
import { walkDays } from "../../streams/calendar/walkDays";
import DateNavigator from "../../ui/dates/DateNavigator";
import { stepDate } from "../../ui/dates/dateSteps";
import WeekdayHeader from "../../ui/dates/WeekdayHeader";
import IncompleteNote from "../../ui/loading/IncompleteNote";
import { useAccent } from "../../ui/styles/useAccent";
import type { BookingOptions } from "./BookingAvailability";
import BookingDayCell from "./BookingDayCell";

type BookingCalendarPaneProps = {
  ctx: Dayjs;
  options: BookingOptions;
  /** Whose dispatches stand on their days. */
  query?: string;
  onMove: (ctx: Dayjs) => void;
  onSelect: (day: Dayjs) => void;
};

/** Five weeks, of which a day is chosen. */
export default function BookingCalendarPane(props: BookingCalendarPaneProps) {
  const { ctx, options, query, onMove, onSelect } = props;
  const { isAdmin } = useAppContext();
  const { data, ...state } = useDispatches({
    query: query && `${query} from $date to +35 days`,
    date: ctx,
    granularity: "week",
  });
  const dispatches = useMemo(() => groupByDay(data ?? []), [data]);
  const firstDay = machineFormat(ctx.startOf("week"));
  const weeks = useMemo(() => buildWeeks(dayjs(firstDay)), [firstDay]);
  // The title names the month in which the first week ends.
  const month = machineFormat(ctx.endOf("week"), "YYYY-MM");
  const isNarrow = useMediaQuery("(max-width: 600px)", { noSsr: true });
  return (
    <>
      {isAdmin && options.blackoutMask.length === 0 && (
        <Alert severity="info">
          <FormattedMessage
            id="booking.no-hours"
            defaultMessage="There are no hours to book yet. Set them under “Resources” in the administration."
          />
        </Alert>
      )}
      <DateNavigator
        date={ctx}
        change={onMove}
        duration="jumpMonth"
        alignDate="week"
        format="weekMonth"
        className="booking-month"
      />
      <IncompleteNote {...state} />
      <Swipeable onSwipe={(step) => onMove(stepDate(ctx, step, "jumpMonth", "week"))}>
        <table className="month-grid" style={useAccent()} onKeyDown={walkDays}>
          <WeekdayHeader />
          <tbody>
            {weeks.map((week) => (
              <tr key={week[0]?.key}>
                {week.map((day) => (
                  <BookingDayCell
                    key={day.key}
                    day={day}
                    isOff={machineFormat(day.date, "YYYY-MM") !== month}
                    isNarrow={isNarrow}
                    options={options}
                    dispatches={dispatches.get(day.key)}
                    onSelect={({ date }) => onSelect(date)}
                  />
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </Swipeable>
    </>
  );
}
