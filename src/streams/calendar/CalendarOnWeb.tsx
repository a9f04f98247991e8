import { Box, Button } from "@mui/material";
import { startTransition } from "react";
import { FormattedMessage } from "react-intl";
import { type Dayjs, dayjs } from "../../core/support/dates";
import DateNavigator from "../../ui/components/DateNavigator";
import CalendarMonth from "./CalendarMonth";
import type { CalendarQueries } from "./CalendarScreen";
import { useCalendarPlace } from "./useCalendarPlace";

/** The month with the chosen day beside it. */
export default function CalendarOnWeb({ month }: CalendarQueries) {
  const { ctx, day = ctx, move, goTo, select } = useCalendarPlace(true);
  // A full month takes a while to draw, and more presses can come meanwhile.
  const unhurried = (show: (date: Dayjs) => void) => (date: Dayjs) => startTransition(() => show(date));
  return (
    <Box sx={{ p: 2 }}>
      <div className="month-beside">
        <DateNavigator
          date={ctx}
          change={unhurried(move)}
          onPick={unhurried(goTo)}
          format="weekMonth"
          duration="jumpMonth"
          alignDate="week"
        />
        <div>
          <Button variant="outlined" onClick={() => goTo(dayjs())}>
            <FormattedMessage id="button.today" defaultMessage="Today" />
          </Button>
        </div>
      </div>
      <CalendarMonth ctx={ctx} day={day} onSelect={select} query={month} margin={200} horizontal largeDay />
    </Box>
  );
}
