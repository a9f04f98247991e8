import { Box, IconButton } from "@mui/material";
import { startTransition, useCallback, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { useSession } from "../../core/server/useSession";
import { type Dayjs, dayjs } from "../../core/support/dates";
import { LocalStore } from "../../core/support/LocalStore";
import { Platform } from "../../core/support/Platform";
import DateNavigator from "../../ui/components/DateNavigator";
import { isToday, stepDate } from "../../ui/components/dateSteps";
import FaIcon from "../../ui/components/FaIcon";
import CalendarMonth from "./CalendarMonth";
import DispatchListFromDate from "./DispatchListFromDate";

const storageKey = "Calendar";
const cycle = ["agenda", "month"];
const modeIcons: Record<string, string> = { agenda: "th-list", month: "calendar", week: "calendar-week" };
/** Between these distances from the top of the window a month's heading has gone under the header. */
const headerEdge = 78;
const farAbove = -5000;

/** What is planned and done, day by day: as a list from today on, or as a month. */
export default function CalendarScreen({ opts }: { opts?: string }) {
  const queries = useQueries(opts);
  return Platform.isWeb ? <CalendarOnWeb {...queries} /> : <CalendarOnPhone {...queries} />;
}

type Queries = { month: string; agenda: string };

/** The menu entry's query; without one, what concerns the signed-in person. */
function useQueries(opts = ""): Queries {
  const { query } = useSession().getNavigationOptions<{ query?: string }>(opts);
  const base = ProgramQueryRewriter.updateDispatchQuery(query, {});
  return {
    month: base ? `${base} from $date to +35 days` : "current user, all swimlanes from $date to +35 days",
    agenda: base ? `${base} from $span` : "current user, all swimlanes $span",
  };
}

const thisWeek = () => dayjs().startOf("week");

function CalendarOnWeb({ month }: Queries) {
  const [ctx, setCtx] = useState(thisWeek);
  // A full month takes a while to draw, and more presses can come meanwhile.
  const change = (date: Dayjs) => startTransition(() => setCtx(date));
  return (
    <Box sx={{ p: 2 }}>
      <Box sx={{ width: "75%" }}>
        <DateNavigator date={ctx} change={change} format="weekMonth" duration="jumpMonth" alignDate="week" />
      </Box>
      <CalendarMonth ctx={ctx} query={month} margin={200} horizontal largeDay autoSelect />
    </Box>
  );
}

function CalendarOnPhone({ month, agenda }: Queries) {
  const [display, setDisplay] = useState(() => LocalStore.Instance.getOrgItem(storageKey) ?? "agenda");
  const [ctx, setCtx] = useState(thisWeek);
  const [ctxDay, setCtxDay] = useState(() => dayjs());
  const [isMonth, setMonth] = useState(true);
  const { header, follow, forget } = useAgendaHeader();
  const { formatMessage } = useIntl();

  const change = (date: Dayjs) => {
    setCtx(date);
    setCtxDay(date);
    forget();
  };
  const jump = (step: 1 | -1) =>
    change(isMonth ? stepDate(ctx, step, "jumpMonth", "week") : ctx.add(step, "week"));
  const switchMode = () => {
    const next = cycle[cycle.indexOf(display) + 1] ?? cycle[0]!;
    LocalStore.Instance.setOrgItem(storageKey, next);
    setDisplay(next);
    setMonth(true);
    forget();
  };
  const switcher = (
    <Box sx={{ display: "flex", justifyContent: "flex-end", width: 100 }}>
      {!isToday(ctxDay) && (
        <IconButton
          aria-label={formatMessage({ id: "button.today", defaultMessage: "Today" })}
          color="primary"
          onClick={() => change(dayjs())}
        >
          <FaIcon icon="far fa-calendar-day" />
        </IconButton>
      )}
      <IconButton
        aria-label={formatMessage({ id: "calendar.switch", defaultMessage: "Switch view" })}
        onClick={switchMode}
      >
        <FaIcon icon={`far fa-${modeIcons[display] ?? "calendar"}`} />
      </IconButton>
    </Box>
  );
  return (
    <>
      <DateNavigator
        asTitle
        date={ctx}
        change={change}
        format="weekMonth"
        duration={isMonth ? "jumpMonth" : "week"}
        alignDate="week"
        header={header}
        switcher={switcher}
      />
      {display === "agenda" ? (
        <DispatchListFromDate query={agenda} ctx={ctxDay} cardNotify={follow} />
      ) : (
        <CalendarMonth ctx={ctx} query={month} showTimeline={setMonth} onJump={jump} />
      )}
    </>
  );
}

type HeadingPlace = { pos: number; title: string };

/** The month into which the reader has scrolled. */
function useAgendaHeader() {
  const places = useRef(new Map<string, number>());
  const [header, setHeader] = useState<string>();
  const follow = useCallback((name: string, payload: unknown) => {
    if (name !== "scrollPastHeader") return;
    const { pos, title } = payload as HeadingPlace;
    places.current.set(title, pos);
    setHeader(passedMonth(places.current));
  }, []);
  const forget = () => {
    places.current.clear();
    setHeader(undefined);
  };
  return { header, follow, forget };
}

function passedMonth(places: ReadonlyMap<string, number>): string | undefined {
  const passed = [...places].filter(([, pos]) => pos < headerEdge && pos > farAbove);
  return passed.sort(([, a], [, b]) => b - a)[0]?.[0];
}
