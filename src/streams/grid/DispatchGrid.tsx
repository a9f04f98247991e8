import { Box } from "@mui/material";
import { useState } from "react";
import { OrgSettings } from "../../core/server/OrgSettings";
import { useSession } from "../../core/server/useSession";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import ViewChooser from "../../dispatch/chooser/ViewChooser";
import type { ViewChooserEntry } from "../../dispatch/chooser/ViewChooserEntry";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchSourceHOC from "../../dispatch/service/DispatchSourceHOC";
import UserQueryLoader from "../../people/users/UserQueryLoader";
import type { UserRecord } from "../../people/users/UserRecord";
import DateNavigator from "../../ui/components/DateNavigator";
import Empty from "../../ui/components/Empty";
import DayStrip from "../calendar/DayStrip";
import { daySpan } from "../calendar/daySpan";
import { CardDialogs } from "../cards/CardDialogs";
import GridSwimlaneRows from "./GridSwimlaneRows";
import GridUserRows from "./GridUserRows";
import type { SwimlaneListEntry } from "./SwimlaneListModel";
import SwimlaneLoader from "./SwimlaneLoader";
import "./grid.css";

const mostDispatches = 1000;

/** A week of people and swimlanes, for the views that the menu entry offers. */
export default function DispatchGrid({ opts = "" }: { opts?: string }) {
  const { queries = [] } = useSession().getNavigationOptions<{ queries?: ViewChooserEntry[] }>(opts);
  if (queries.length === 0) return <Empty icon="calendar" title="No view was defined for this grid" />;
  return <Grid key={opts} optionsId={opts} views={queries} />;
}

type GridProps = { optionsId: string; views: readonly ViewChooserEntry[] };

function Grid({ optionsId, views }: GridProps) {
  const week = OrgSettings.weekMatch();
  const [date, setDate] = useState(() => dayjs());
  const [view, setView] = useState<ViewChooserEntry>();
  const days = daySpan(date, { align: week, format: "YYYY-MM-DD" });
  return (
    <CardDialogs>
      <Box sx={{ px: 2 }}>
        <Box sx={{ display: "flex", alignItems: "center" }}>
          <Box sx={{ width: 200 }}>
            <ViewChooser ls={views} selectedId="0" onSelect={(_, entry) => setView(entry)} />
          </Box>
          <Box sx={{ flex: 1 }}>
            <DateNavigator date={date} change={setDate} duration="week" alignDate={week} format="ll" />
          </Box>
        </Box>
        <Box sx={{ ml: "120px" }}>
          <DayStrip widget="table" days={days} />
        </Box>
        {view && (
          <Rows
            key={view.id}
            viewId={DispatchGrid.idForView(optionsId, date, view.id)}
            {...{ view, date, days }}
          />
        )}
      </Box>
    </CardDialogs>
  );
}

/** Names one question: a view in a week. */
DispatchGrid.idForView = (optionsId: string, date: Dayjs, index?: string): string =>
  `${optionsId}:${machineFormat(date.startOf(OrgSettings.weekMatch() as "week"))}:${index}`;

type RowsProps = {
  viewId: string;
  view: ViewChooserEntry;
  date: Dayjs;
  days: ReturnType<typeof daySpan>;
};

function Rows({ viewId, view, date, days }: RowsProps) {
  const week = OrgSettings.weekMatch();
  const [dispatches, setDispatches] = useState<Dispatch[]>([]);
  const [users, setUsers] = useState<UserRecord[]>([]);
  const [swimlanes, setSwimlanes] = useState<SwimlaneListEntry[]>([]);
  const byName = (a: SwimlaneListEntry, b: SwimlaneListEntry) => (a.name ?? "").localeCompare(b.name ?? "");
  return (
    <>
      <DispatchSourceHOC
        query={view.query && `${view.query} from $date as ${week}`}
        id={viewId}
        date={date}
        granularity={week}
        limit={mostDispatches}
        onData={(list, meta) => meta.id === viewId && setDispatches(list)}
      />
      <UserQueryLoader ready query={view.users} result={(answer) => setUsers(answer?.entries ?? [])} />
      <SwimlaneLoader ready query={view.swimlanes} result={(list) => setSwimlanes(list.sort(byName))} />
      <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header, 100), overflowY: "auto" }}>
        <GridSwimlaneRows swimlanes={swimlanes} dispatches={dispatches} days={days} />
        <GridUserRows users={users} dispatches={dispatches} days={days} digest={viewId} />
      </Box>
    </>
  );
}
