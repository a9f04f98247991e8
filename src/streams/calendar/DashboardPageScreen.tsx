import { Box } from "@mui/material";
import { useState } from "react";
import { dashboardDate } from "../../core/support/dashboardDate";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates";
import { nextId } from "../../core/support/ids";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { useToday } from "../../core/support/useToday";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { LayoutDocument } from "../../pages/LayoutDocument";
import { isToday } from "../../ui/components/dateSteps";
import { useFollowedPage } from "../../ui/components/useFollowedPage";
import { LayoutPage } from "../../ui/embedded";
import DispatchDayStrip from "./DispatchDayStrip";
import type { DaySpan } from "./daySpan";
import WeekSpan from "./WeekSpan";
import WeekStripHeader from "./WeekStripHeader";

type Merged = { date?: string; dispatches: Dispatch[]; hash?: number };

/** All that the page's questions brought for one date; what several of them brought counts once. */
function merge(held: Merged, date: string | undefined, list: readonly Dispatch[]): Merged {
  const earlier = held.date === date ? held.dispatches : [];
  const ids = new Set(earlier.map(({ id }) => id));
  return { date, dispatches: [...earlier, ...list.filter(({ id }) => !ids.has(id))], hash: nextId() };
}

const unlessToday = (date: Dayjs) => (isToday(date) ? undefined : date);

/** A page of the org with the days of the week above it. The member comes back to the day that they left. */
export default function DashboardPageScreen({ id }: { id?: string }) {
  const today = useToday();
  const [otherDay, setOtherDay] = useState(() => unlessToday(dashboardDate.load()));
  const date = otherDay ?? dayjs(today);
  const [span, setSpan] = useState<DaySpan>();
  const [document, setDocument] = useState<LayoutDocument>();
  const [merged, setMerged] = useState<Merged>({ dispatches: [] });
  const page = useFollowedPage(id);

  const choose = (next: Dayjs) => {
    dashboardDate.save(next);
    setOtherDay(unlessToday(next));
  };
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
      <DispatchDayStrip
        id={page.id}
        page={document}
        dispatches={merged.dispatches}
        date={date}
        days={span}
        hash={merged.hash}
        hasStatus
        onClick={choose}
      />
      <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header, 86, 48), overflowY: "auto" }}>
        <LayoutPage
          {...page}
          date={machineFormat(date)}
          scroll={false}
          onLoad={setDocument}
          onData={(list, _source, meta) => setMerged((held) => merge(held, meta.date, list))}
        />
      </Box>
    </>
  );
}
