import { Box } from "@mui/material";
import { dashboardDate } from "../../core/support/dates/dashboardDate";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import { useToday } from "../../core/support/dates/useToday";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import DispatchDayStrip from "../../streams/calendar/DispatchDayStrip";
import { daySpan } from "../../streams/calendar/daySpan";
import WeekStripHeader from "../../streams/calendar/WeekStripHeader";
import { isToday } from "../../ui/dates/dateSteps";
import { useFollowedState } from "../../ui/forms/useFollowedState";
import PageCardCarousel from "./PageCardCarousel";

const week = { format: "YYYY-MM-DD", align: "isoWeek", length: "P1W", period: "P1D" };

/** `start` is the day of the first card. */
const placeOn = (day: Dayjs, start = day) => ({ day, start, isToday: isToday(day) });

/** A page of the org as a card for each day, below the week. Who looks at today sees the new day after midnight. */
export default function PageCardsScreen({ id }: { id?: string }) {
  const [{ day, start }, setPlace] = useFollowedState<Date, ReturnType<typeof placeOn>>(
    useToday(),
    (today, former) => (former && !former.isToday ? former : placeOn(dayjs(today))),
  );
  const moveTo = (date: Dayjs) => setPlace(placeOn(date));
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
        onChange={(days) => setPlace(placeOn(start.add(days, "day"), start))}
      />
    </Box>
  );
}
