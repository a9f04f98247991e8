import { Box } from "@mui/material";
import { memo, type ReactNode, useDeferredValue, useMemo, useState } from "react";
import { OrgSettings } from "../../core/server/OrgSettings";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import ViewChooser from "../../dispatch/chooser/ViewChooser";
import type { ViewChooserEntry } from "../../dispatch/chooser/ViewChooserEntry";
import { useAttempts } from "../../people/profile/useAttempts";
import UserQueryLoader from "../../people/users/UserQueryLoader";
import type { UserRecord } from "../../people/users/UserRecord";
import DateNavigator from "../../ui/components/DateNavigator";
import LoadFailed from "../../ui/components/LoadFailed";
import DayStrip from "../calendar/DayStrip";
import { daySpan } from "../calendar/daySpan";
import { useDispatchAnswer } from "../calendar/useDispatchAnswer";
import { CardDialogs } from "../cards/CardDialogs";
import type { GridRender } from "./GridRender";
import GridSwimlaneRows from "./GridSwimlaneRows";
import GridUserRows from "./GridUserRows";
import type { SwimlaneListEntry } from "./SwimlaneListModel";
import SwimlaneLoader from "./SwimlaneLoader";
import "./grid.css";

const mostDispatches = 1000;

export type WeekBoardProps = {
  /** Names the views, so that no answer of other views is taken for one of theirs. */
  id: string;
  views: readonly ViewChooserEntry[];
  /** What a view asks; "$date" stands for the first day of the week. */
  queryOf: (view: ViewChooserEntry) => string | undefined;
  hasSwimlanes?: boolean;
  render?: GridRender;
  /** Stands beside the week. */
  children?: ReactNode;
};

/** A week with a column a day and a row a person, for one of several views. */
export default function WeekBoard({ id, views, children, ...rows }: WeekBoardProps) {
  const week = OrgSettings.weekMatch();
  const [date, setDate] = useState(() => dayjs());
  const [view, setView] = useState<ViewChooserEntry>();
  // A full week takes a while to draw; the date above follows every press meanwhile.
  const drawn = useDeferredValue(date);
  return (
    <CardDialogs>
      <Box
        sx={{ display: "flex", flexDirection: "column", px: 2 }}
        style={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header) }}
      >
        <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "center" }}>
          <Box sx={{ width: 200 }}>
            <ViewChooser ls={views} selectedId="0" onSelect={(_, entry) => setView(entry)} />
          </Box>
          <Box sx={{ flex: "1 0 240px" }}>
            <DateNavigator
              date={date.startOf(week as "week")}
              change={setDate}
              duration="week"
              alignDate={week}
              format="ll"
            />
          </Box>
          {children}
        </Box>
        {view && (
          <Rows key={view.id} viewId={idForView(id, drawn, view.id)} view={view} date={drawn} {...rows} />
        )}
      </Box>
    </CardDialogs>
  );
}

/** Names one question: a view in a week. */
function idForView(boardId: string, date: Dayjs, index?: string): string {
  return `${boardId}:${machineFormat(date.startOf(OrgSettings.weekMatch() as "week"))}:${index}`;
}

type RowsProps = Pick<WeekBoardProps, "queryOf" | "hasSwimlanes" | "render"> & {
  viewId: string;
  view: ViewChooserEntry;
  date: Dayjs;
};

const Rows = memo(function Rows({ viewId, view, date, queryOf, hasSwimlanes, render }: RowsProps) {
  const week = OrgSettings.weekMatch();
  const days = useMemo(() => daySpan(date, { align: week, format: "YYYY-MM-DD" }), [date, week]);
  const { loader, dispatches } = useDispatchAnswer({
    query: queryOf(view),
    id: viewId,
    date,
    granularity: week,
    limit: mostDispatches,
  });
  const [users, setUsers] = useState<UserRecord[]>([]);
  const [area, setArea] = useState<HTMLElement | null>(null);
  const [swimlanes, setSwimlanes] = useState<SwimlaneListEntry[]>([]);
  const { attempt, hasFailed, fail, retry } = useAttempts();
  const byName = (a: SwimlaneListEntry, b: SwimlaneListEntry) => (a.name ?? "").localeCompare(b.name ?? "");
  return (
    <>
      {loader}
      <UserQueryLoader
        key={attempt}
        ready
        query={view.users}
        result={(answer) => setUsers(answer?.entries ?? [])}
        error={fail}
      />
      {hasSwimlanes && (
        <SwimlaneLoader ready query={view.swimlanes} result={(list) => setSwimlanes(list.sort(byName))} />
      )}
      <div ref={setArea} className="grid-area">
        <div className="grid-days">
          <DayStrip widget="table" days={days} />
        </div>
        <GridSwimlaneRows swimlanes={swimlanes} dispatches={dispatches} days={days} />
        {hasFailed && users.length === 0 && <LoadFailed onRetry={retry} />}
        <GridUserRows
          users={users}
          dispatches={dispatches}
          days={days}
          render={render}
          digest={viewId}
          scrollParent={area}
        />
      </div>
    </>
  );
});
