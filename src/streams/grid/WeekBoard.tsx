/*
 * Shows one week of a chosen view: swimlane rows on top, then a row per person, under a strip of
 * days. The date comes from the calendar place and follows the navigator at once, while the rows
 * get a deferred copy of it. The view comes from the chooser, and without one no rows are drawn.
 * From view and week the rows derive the question for the dispatches and an id that names it,
 * under which the user rows also keep their place. The scrolling element is held by the rows and
 * handed down, so the people appear only after it has been attached.
 */
import { Box } from "@mui/material";
import { memo, type ReactNode, useDeferredValue, useLayoutEffect, useMemo, useState } from "react";
import { OrgSettings } from "../../core/server/OrgSettings";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useLatest } from "../../core/support/state/useLatest";
import { compareNames } from "../../core/support/texts/texts";
import ViewChooser from "../../dispatch/chooser/ViewChooser";
import type { ViewChooserEntry } from "../../dispatch/chooser/ViewChooserEntry";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchQuestion } from "../../dispatch/service/useDispatchAnswers";
import { useDispatches } from "../../dispatch/service/useDispatches";
import UserQueryLoader from "../../people/users/UserQueryLoader";
import DateNavigator from "../../ui/dates/DateNavigator";
import { useFoundPlace, useToldPlace } from "../../ui/layout/usePlaceHere";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import AnswerState from "../calendar/AnswerState";
import DayStrip from "../calendar/DayStrip";
import { daySpan } from "../calendar/daySpan";
import { useCalendarPlace } from "../calendar/useCalendarPlace";
import { CardDialogs } from "../cards/CardDialogs";
import type { GridRender } from "./GridRender";
import GridSwimlaneRows from "./GridSwimlaneRows";
import GridUserRows from "./GridUserRows";
import { loadSwimlanes } from "./loadSwimlanes";
import NoView from "./NoView";
import type { SwimlaneListEntry } from "./SwimlaneListModel";
import { walkCells } from "./walkCells";
import "./grid.css";

/**
 * One array for every render, so that the swimlane rows get an unchanged prop while there are no
 * dispatches yet.
 */
const none: readonly Dispatch[] = [];

type WeekBoardProps = {
  /** Names the views, so that no answer of other views is taken for one of theirs. */
  id: string;
  views: readonly ViewChooserEntry[];
  /** What a view asks for the week that begins on that day. */
  questionOf: (view: ViewChooserEntry, firstDay: Dayjs) => DispatchQuestion;
  hasSwimlanes?: boolean;
  render?: GridRender;
  /** Stands beside the week. */
  children?: ReactNode;
};

/** A week with a column a day and a row a person, for one of several views. */
export default function WeekBoard({ id, views, children, ...rows }: WeekBoardProps) {
  const week = OrgSettings.weekMatch();
  const { ctx: date, move } = useCalendarPlace();
  const leftView = useFoundPlace<string>("view");
  // Undefined until the chooser calls onSelect. The id that was left behind only tells the chooser
  // what to select, with "0" in its absence.
  const [view, setView] = useState<ViewChooserEntry>();
  useToldPlace("view", () => view?.id);
  const [isUnfit, setUnfit] = useState(false);
  // A full week takes a while to draw; the date above follows every press meanwhile.
  const drawn = useDeferredValue(date);
  // Replaces the place's date in the current week, so a Monday that was navigated to counts as
  // today when today is Wednesday. This is what lets the label open the calendar on each day of
  // this week.
  const now = dayjs();
  return (
    <CardDialogs>
      <Box
        sx={{ display: "flex", flexDirection: "column", px: 2 }}
        style={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header) }}
      >
        <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "center" }}>
          <Box sx={{ width: 200 }}>
            <ViewChooser
              ls={views}
              selectedId={leftView ?? "0"}
              onSelect={(_, entry) => setView(entry)}
              onNone={() => setUnfit(true)}
            />
          </Box>
          <Box sx={{ flex: "1 0 240px" }}>
            <DateNavigator
              // In this week, its label opens the calendar; in others it leads back here.
              date={date.isSame(now, week as "week") ? now : date}
              header={date.startOf(week as "week").format("ll")}
              change={move}
              duration="week"
              alignDate={week}
            />
          </Box>
          {children}
        </Box>
        {isUnfit && <NoView />}
        {view && (
          <Rows key={view.id} viewId={idForView(id, drawn, view.id)} view={view} date={drawn} {...rows} />
        )}
      </Box>
    </CardDialogs>
  );
}

/** Names one question: a view in a week. */
function idForView(boardId: string, date: Dayjs, index?: string): string {
  // All days of a week give the same name: where weeks begin on Monday, both March 6 and March 8,
  // 2024 count as March 4. Another week or view gives another one.
  return `${boardId}:${machineFormat(date.startOf(OrgSettings.weekMatch() as "week"))}:${index}`;
}

type RowsProps = Pick<WeekBoardProps, "questionOf" | "hasSwimlanes" | "render"> & {
  viewId: string;
  view: ViewChooserEntry;
  date: Dayjs;
};

/**
 * While a new date is still deferred, the board draws with the old one and the memo skips the
 * rows. That works as long as the other props, questionOf and render among them, keep their
 * identity.
 */
const Rows = memo(function Rows({ viewId, view, date, questionOf, hasSwimlanes, render }: RowsProps) {
  const week = OrgSettings.weekMatch();
  const days = useMemo(() => daySpan(date, { align: week, format: "YYYY-MM-DD" }), [date, week]);
  // What is left besides the data goes to AnswerState. The data itself stays undefined while
  // unknown: the user rows are told so, the swimlane rows get an empty list instead.
  const { data: dispatches, ...state } = useDispatches(questionOf(view, date.startOf(week as "week")));
  // State and not a ref, because attaching the element has to cause another render: the user rows
  // draw nothing until they have their scroll parent.
  const [area, setArea] = useState<HTMLElement | null>(null);
  useLayoutEffect(() => {
    // Brings the current day into sight sideways before the first paint. It runs when the area is
    // attached, which the key on Rows repeats for another view but not for another week. A week
    // without a current day is left as it is.
    area?.querySelector("[aria-current]")?.scrollIntoView({ block: "nearest", inline: "center" });
  }, [area]);
  // A board without swimlanes gets its empty list with no request; otherwise a changed swimlane
  // query loads again.
  const swimlanes = useLatest(() => (hasSwimlanes ? readSwimlanes(view.swimlanes) : []), [view.swimlanes]);
  return (
    <>
      <AnswerState {...state} />
      {/* biome-ignore lint/a11y/noStaticElementInteractions: hears the keys of its controls */}
      <div ref={setArea} className="grid-area" onKeyDown={walkCells}>
        <div className="grid-days">
          <DayStrip widget="table" days={days} />
        </div>
        <WhenLoaded of={swimlanes} skeleton={null}>
          {(list) => <GridSwimlaneRows swimlanes={list} dispatches={dispatches ?? none} days={days} />}
        </WhenLoaded>
        {view.users && (
          <UserQueryLoader query={view.users}>
            {(users) => (
              <GridUserRows
                users={users}
                dispatches={dispatches}
                days={days}
                render={render}
                digest={viewId}
                scrollParent={area}
              />
            )}
          </UserQueryLoader>
        )}
      </div>
    </>
  );
});

/**
 * A missing query means no swimlanes here, whereas a text without "given" means all of them.
 * Sorting in place touches no shared list, since loadSwimlanes returns a freshly filtered array.
 */
async function readSwimlanes(query?: string | null): Promise<readonly SwimlaneListEntry[]> {
  const swimlanes = query ? await loadSwimlanes(query) : [];
  return swimlanes.sort((a, b) => compareNames(a.name ?? "", b.name ?? ""));
}
