import { Box } from "@mui/material";
import { useMemo, useState } from "react";
import type { CalendarDay } from "../../core/support/dates/calendarDay";
import { dashboardDate } from "../../core/support/dates/dashboardDate";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { useToday } from "../../core/support/dates/useToday";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { mergeDispatches } from "../../dispatch/record/mergeDispatches";
import type { LayoutDocument } from "../../pages/LayoutDocument";
import { isToday } from "../../ui/dates/dateSteps";
import { LayoutPage } from "../../ui/embedded";
import { useFollowedPage } from "../../ui/layout/useFollowedPage";
import DispatchDayStrip from "./DispatchDayStrip";
import type { DaySpan } from "./daySpan";
import WeekSpan from "./WeekSpan";
import WeekStripHeader from "./WeekStripHeader";

const unlessToday = (date: Dayjs): CalendarDay | undefined =>
  isToday(date) ? undefined : machineFormat(date);

/** A page of the org with the days of the week above it. The member comes back to the day that they left. */
export default function DashboardPageScreen({ id }: { id?: string }) {
  const today = useToday();
  const [otherDay, setOtherDay] = useState(() => unlessToday(dashboardDate.load()));
  const date = dayjs(otherDay ?? today);
  const [span, setSpan] = useState<DaySpan>();
  const page = useFollowedPage(id);

  const choose = (next: Dayjs) => {
    dashboardDate.save(next);
    setOtherDay(unlessToday(next));
  };
  // One that was chosen ahead is today once it has come.
  if (otherDay === machineFormat(today)) choose(dayjs());
  return (
    <>
      <WeekSpan
        date={date}
        align="isoWeek"
        length="P1W"
        period="P1D"
        format="YYYY-MM-DD"
        change={(_, days) => setSpan(days)}
      />
      <WeekStripHeader
        variant="browse"
        date={date}
        jump={(days) => choose(date.add(days, "day").startOf("day"))}
        toToday={() => choose(dayjs())}
        onChange={choose}
      />
      <DayPage
        key={`${page.id} ${page.context}`}
        page={page}
        date={date}
        isToday={!otherDay}
        span={span}
        onChoose={choose}
      />
    </>
  );
}

type DayPageProps = {
  page: ReturnType<typeof useFollowedPage>;
  date: Dayjs;
  isToday: boolean;
  span?: DaySpan;
  onChoose: (date: Dayjs) => void;
};

/** One page, below the days on which its entries were written. */
function DayPage({ page, date, isToday, span, onChoose }: DayPageProps) {
  const [document, setDocument] = useState<LayoutDocument>();
  /** The latest of each source, by its id. */
  const [answers, setAnswers] = useState<Readonly<Record<string, readonly Dispatch[]>>>({});
  const dispatches = useMemo(() => mergeDispatches(Object.values(answers)), [answers]);
  return (
    <>
      <DispatchDayStrip
        page={document}
        dispatches={dispatches}
        date={date}
        days={span}
        hasStatus
        onClick={onChoose}
      />
      <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header, 86, 48), overflowY: "auto" }}>
        <LayoutPage
          {...page}
          date={isToday ? "today" : machineFormat(date)}
          scroll={false}
          onLoad={setDocument}
          onData={(list, { id }) => setAnswers((known) => ({ ...known, [id]: list }))}
        />
      </Box>
    </>
  );
}
