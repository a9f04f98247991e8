import { Box } from "@mui/material";
import { useState } from "react";
import { dashboardDate } from "../../core/support/dashboardDate";
import { type Dayjs, dayjs } from "../../core/support/dates";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import DispatchDayStrip from "../../streams/calendar/DispatchDayStrip";
import { daySpan } from "../../streams/calendar/daySpan";
import WeekStripHeader from "../../streams/calendar/WeekStripHeader";
import PageCardCarousel from "./PageCardCarousel";

const week = { format: "YYYY-MM-DD", align: "isoWeek", length: "P1W", period: "P1D" };

/** A page of the org as a card for each day, below the week. */
export default function PageCardsScreen({ id }: { id?: string }) {
  const [day, setDay] = useState(() => dayjs());
  const [start, setStart] = useState(day);
  const moveTo = (date: Dayjs) => {
    setDay(date);
    setStart(date);
  };
  return (
    <Box
      sx={{
        display: "flex",
        flexDirection: "column",
        height: LayoutMetrics.calcHeight(LayoutMetrics.header),
      }}
    >
      <WeekStripHeader
        variant="browse"
        date={day}
        jump={(days) => moveTo(day.add(days, "day"))}
        toToday={() => moveTo(dayjs())}
        onChange={moveTo}
      />
      <DispatchDayStrip
        date={day}
        days={daySpan(day, week)}
        hasStatus
        className="mb-2"
        onClick={(date) => {
          dashboardDate.save(date);
          moveTo(date);
        }}
      />
      {/* Another start is another row of cards. */}
      <PageCardCarousel
        key={start.valueOf()}
        id={id}
        start={start}
        onChange={(days) => setDay(start.add(days, "day"))}
      />
    </Box>
  );
}
