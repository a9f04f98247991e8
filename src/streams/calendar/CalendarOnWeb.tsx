import { Box, Button } from "@mui/material";
import { useDeferredValue } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import DateNavigator from "../../ui/dates/DateNavigator";
import CalendarMonth from "./CalendarMonth";
import type { CalendarQueries } from "./CalendarScreen";
import { useCalendarPlace } from "./useCalendarPlace";

/** The month with the chosen day beside it. */
export default function CalendarOnWeb({ month }: CalendarQueries) {
  const { ctx, day, move, goTo, select } = useCalendarPlace(true);
  // A full month takes a while to draw; the title follows every press meanwhile.
  const drawn = useDeferredValue(ctx);
  return (
    <Box sx={{ p: 2 }}>
      <div className="month-beside">
        <DateNavigator
          date={ctx}
          change={move}
          onPick={goTo}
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
      <CalendarMonth ctx={drawn} day={day} onSelect={select} query={month} margin={200} horizontal largeDay />
    </Box>
  );
}
