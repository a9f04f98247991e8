import { Box, Button } from "@mui/material";
import { useDeferredValue } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../core/support/dates/dates";
import DateNavigator from "../../ui/dates/DateNavigator";
import CalendarMonth from "./CalendarMonth";
import type { CalendarProps } from "./CalendarScreen";

/** The month with the chosen day beside it. */
export default function CalendarOnWeb({ month, place }: CalendarProps) {
  const { ctx, day = ctx, move, goTo, select } = place;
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
