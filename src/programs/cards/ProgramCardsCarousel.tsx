import { Box } from "@mui/material";
import { useEffect, useMemo, useRef, useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { calcMetaData, type ProgramMeta, weekFromDate } from "../../core/programs/programDays";
import { programForDate } from "../../core/programs/programInfo";
import { AppContext } from "../../core/server/AppContext";
import { type CalendarDay, type DayWork, dayOfWork, todayHere } from "../../core/support/dates/calendarDay";
import { dashboardDate } from "../../core/support/dates/dashboardDate";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { followClock } from "../../core/support/dates/followClock";
import { useTimeZone, useToday } from "../../core/support/dates/useToday";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { say } from "../../locales/say";
import DayStrip from "../../streams/calendar/DayStrip";
import { daySpan } from "../../streams/calendar/daySpan";
import WeekStripHeader from "../../streams/calendar/WeekStripHeader";
import { cardScale } from "../../ui/carousels/cardScale";
import SwipeCarousel from "../../ui/carousels/SwipeCarousel";
import type { CarouselHandle } from "../../ui/carousels/TouchCarousel";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import IncompleteNote from "../../ui/loading/IncompleteNote";
import ProgramDayDialog from "../dayDialog/ProgramDayDialog";
import type { SeriesKindWithPlan } from "../days/programDay";
import { buildListForPeriod } from "../days/programTally";
import type { MemberProgram } from "../services/useProgramList";
import { type CardWindow, cardWindow } from "./cardWindow";
import ProgramDayCard from "./ProgramDayCard";
import { useSourceDispatches } from "./useSourceDispatches";
import "./cards.css";

type ProgramCardsCarouselProps = {
  programs: readonly MemberProgram[];
  /** The series that fill the days without a program. */
  default: readonly SeriesKindWithPlan[];
};

/** Days around the chosen week for which the strip counts tasks. */
const statusDays = 29;
const daysAhead = 3;

/** Members look a few days ahead, admins as far as they like. */
export const isAllowed = (date: Dayjs): boolean =>
  AppContext.isAdmin || !date.isAfter(dayjs().add(daysAhead, "day"));

/** Days near today share its row: who comes back from what they wrote for yesterday finds what is known of it. */
function centreFor(day: string): string {
  const today = machineFormat(dayjs());
  return cardWindow(dayjs(today)).dates.slice(1, -1).includes(day) ? today : day;
}

/** A member's programs day by day: the week above, a card a day below, and the day itself behind its card. */
export default function ProgramCardsCarousel({ programs, default: series }: ProgramCardsCarouselProps) {
  const zoom = useZoom();
  const [chosenDay, setChosen] = useState(() => zoom.day ?? machineFormat(dashboardDate.load()));
  const [centre, setCentre] = useState(() => centreFor(chosenDay));
  const zone = useTimeZone();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a day begins at another moment elsewhere
  const chosen = useMemo(() => dayjs(chosenDay), [chosenDay, zone]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same
  const cards = useMemo(() => cardWindow(dayjs(centre)), [centre, zone]);
  // Another row takes its place where somebody drags it past its end.
  const [draggedRow, setDraggedRow] = useState<CardWindow>();
  const isDragged = draggedRow === cards;
  const carousel = useRef<CarouselHandle>(null);
  const chosenCard = useRef<HTMLElement>(null);
  const focusNext = useNextFocus();
  const metasOf = useMetas(programs);
  const sources = useMemo(() => [...programs, ...series], [programs, series]);
  const { dispatches, ...state } = useSourceDispatches(sources, cards);
  // The row stays where it stands while the entries of a program that was added meanwhile are still to come.
  const [filled, setFilled] = useState<CardWindow>();
  const isBusy = state.loading && filled !== cards && sources.some(({ id }) => !dispatches[id ?? ""]);
  if (!isBusy && filled !== cards) setFilled(cards);

  const choose = (date: Dayjs) => {
    setChosen(machineFormat(date));
    dashboardDate.save(date);
  };
  const moveTo = (date: Dayjs) => {
    const index = cards.dates.indexOf(machineFormat(date));
    // The last card has no neighbour that could come into view beside it.
    const isInReach = index >= 0 && index < cards.dates.length - 1;
    if (isInReach && carousel.current) carousel.current.go(-index);
    else {
      setCentre(machineFormat(date));
      choose(date);
    }
  };
  /** A second press, while the row still moves, goes on from where the first one leads. */
  const jump = (days: number) => {
    const heading = carousel.current?.getHeading();
    const from = heading === undefined ? chosen : cards.first.subtract(heading, "day");
    moveTo(from.startOf("day").add(days, "day"));
  };
  const follow = (index: number) => {
    const date = cards.first.add(index, "day");
    if (index >= 0 && index < cards.dates.length) {
      if (machineFormat(date) === chosenDay) return;
      choose(date);
      NativeBridge.vibrateHaptic();
    } else if (isAllowed(date)) moveTo(date);
  };
  const open = useStableCallback((date: string) => {
    if (date === chosenDay) zoom.open(date);
    else moveTo(dayjs(date));
  });

  const now = useToday();
  const today = machineFormat(now);
  const lastToday = useRef(today);
  const followToday = useStableCallback(() => {
    const before = lastToday.current;
    lastToday.current = today;
    if (!zoom.day) {
      if (before !== today && chosenDay === before) moveTo(dayjs(today));
    } else if (zoom.day !== chosenDay) {
      setCentre(zoom.day);
      choose(dayjs(zoom.day));
    }
  });
  // Who went to sleep over today's card wakes up with the new day's, opened or not.
  // biome-ignore lint/correctness/useExhaustiveDependencies: when one of the days becomes another
  useEffect(followToday, [today, zoom.day]);

  const program = programForDate(programs, chosen.toDate());
  const week = program && weekFromDate(program, chosen);
  const done = program && dispatches[program.id!];
  const status = useMemo(
    () => program && done && buildListForPeriod(program, done, cards.from, statusDays),
    [program, done, cards],
  );
  return (
    <Box sx={{ display: "flex", flexDirection: "column", height: "100%" }}>
      <WeekStripHeader
        variant="title"
        date={chosen}
        title={week ? say("programs.week-number", "Week {week}", { week }) : ""}
        jump={jump}
        toToday={() => moveTo(dayjs().startOf("day"))}
      />
      <DayStrip
        hasStatus
        days={daySpan(chosen, { align: "isoWeek", format: "YYYY-MM-DD" })}
        status={status}
        suspend={isDragged}
        onClick={(date) => !isDragged && !date.isSame(chosen, "day") && moveTo(date)}
      />
      <IncompleteNote {...state} />
      <div className="program-cards-row" style={SwipeCarousel.isLarge() ? { paddingTop: "4vh" } : undefined}>
        <SwipeCarousel
          key={cards.dates[0]}
          days={!isBusy}
          reset={isBusy}
          start={cards.dates.indexOf(chosenDay)}
          carousel={carousel}
          label={say("schedules.days", "Days")}
          startMoving={() => setDraggedRow(cards)}
          stopMoving={(index) => {
            setDraggedRow(undefined);
            follow(index);
          }}
          calcUpdate={follow}
          renderCard={(index, _modIndex, cursor) => {
            const date = cards.dates[index];
            return (
              date && (
                <Box
                  ref={date === chosenDay ? chosenCard : undefined}
                  className="program-card-slot"
                  style={cardScale(index + cursor)}
                >
                  <ProgramDayCard
                    date={date}
                    today={now}
                    programs={programs}
                    system={series}
                    meta={metasOf(date)}
                    dispatches={dispatches}
                    onOpen={open}
                  />
                </Box>
              )
            );
          }}
        />
      </div>
      <ProgramDayDialog
        open={Boolean(zoom.day)}
        animate={zoom.isAnimated}
        date={chosen}
        programs={programs}
        system={series}
        dispatches={dispatches}
        state={state}
        onClose={() => {
          zoom.close();
          // Whoever comes from one of its tasks didn't open it by its card, which would have the focus back.
          focusNext(() => chosenCard.current?.querySelector<HTMLElement>(".program-card"), {
            preventScroll: true,
          });
          const next = dashboardDate.load();
          if (!next.isSame(chosen, "day")) moveTo(next);
        }}
      />
    </Box>
  );
}

/** The opened day outlives the screen, since its tasks lead to screens of their own, and may end after midnight. */
function useZoom() {
  const [day, setDay] = useState(readOpened);
  const [isAnimated, setAnimated] = useState(false);
  const change = (next?: CalendarDay) => {
    storeOpened(next);
    setAnimated(true);
    setDay(next);
  };
  // Whoever leaves for a task of that day, however long they looked at it before, is still at it. Phones keep it open
  // overnight: in the morning it makes way for today's, unless it was another that somebody chose.
  useEffect(() => {
    if (!day) return;
    const stays = isOther(day);
    let usedAt = Date.now();
    return followClock(() => {
      if (document.hidden) return;
      const next = stays ? day : dayOfWork({ day, usedAt });
      usedAt = Date.now();
      storeOpened(next);
      setDay(next);
    });
  }, [day]);
  return { day, isAnimated, open: change, close: () => change() };
}

/** Whether somebody chose it, and not today's. */
const isOther = (day: CalendarDay) => day !== todayHere() && machineFormat(dashboardDate.load()) === day;

/** Today's day where it was open last, by org: after midnight, only this tells which it was. */
const opened = new Map<string, DayWork>();

function storeOpened(day?: CalendarDay): void {
  LocalStore.Instance.setOrgItem(StorageKeys.dashboardZoomed, String(Boolean(day)));
  if (day && !isOther(day)) opened.set(AppContext.orgId, { day, usedAt: Date.now() });
  else opened.delete(AppContext.orgId);
}

function readOpened(): CalendarDay | undefined {
  if (LocalStore.Instance.getOrgItem(StorageKeys.dashboardZoomed) !== "true") return undefined;
  const chosen = machineFormat(dashboardDate.load());
  const last = opened.get(AppContext.orgId);
  return last && chosen === todayHere() ? dayOfWork(last) : chosen;
}

/** Where a date lies in each program, worked out once a date. */
function useMetas(programs: readonly MemberProgram[]): (date: string) => ProgramMeta[] {
  return useMemo(() => {
    const metas = new Map<string, ProgramMeta[]>();
    return (date) => {
      const known = metas.get(date) ?? programs.map((program) => calcMetaData(program, date));
      metas.set(date, known);
      return known;
    };
  }, [programs]);
}
