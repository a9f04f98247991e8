/*
 * Keeps one place, made of the chosen day, the first card's day and whether the chosen day is
 * today, and draws the week header, the day strip and the card carousel from it. Header and strip
 * start a new row of cards at the picked day, while a swipe in the carousel changes only the day.
 * Two paths carry the place over midnight: the value of `useToday` and the callback of
 * `followClock`. Both hold back while somebody is occupied.
 */
import { Box } from "@mui/material";
import { useEffect } from "react";
import { dayOfWork, todayHere } from "../../core/support/dates/calendarDay";
import { dashboardDate } from "../../core/support/dates/dashboardDate";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { followClock } from "../../core/support/dates/followClock";
import { useToday } from "../../core/support/dates/useToday";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import DispatchDayStrip from "../../streams/calendar/DispatchDayStrip";
import { daySpan } from "../../streams/calendar/daySpan";
import WeekStripHeader from "../../streams/calendar/WeekStripHeader";
import { isToday } from "../../ui/dates/dateSteps";
import { useFollowedState } from "../../ui/forms/useFollowedState";
import { placeBefore, tellPlace } from "../../ui/layout/thrownPage";
import { isOccupied } from "../host/isOccupied";
import PageCardCarousel from "./PageCardCarousel";

/**
 * Asks `daySpan` for the whole ISO week around the chosen day in steps of one day: for a
 * Wednesday, from the Monday before to the Sunday after.
 */
const week = { format: "YYYY-MM-DD", align: "isoWeek", length: "P1W", period: "P1D" };

/** `start` is the day of the first card. */
const placeOn = (day: Dayjs, start = day) => ({ day, start, isToday: isToday(day) });

/** A page of the org as a card for each day, below the week. Who looks at today sees the new day after midnight. */
export default function PageCardsScreen({ id }: { id?: string }) {
  const [place, setPlace] = useFollowedState<Date, ReturnType<typeof placeOn>>(
    useToday(),
    (today, former) => {
      // On the first run a place kept under "day's card" wins over today.
      if (!former) return placeOn(dayjs(placeBefore<string>("day's card") ?? today));
      // Somebody who looks at another day stays there, and so does somebody who is occupied.
      return !former.isToday || isOccupied(null) ? former : placeOn(dayjs(today));
    },
  );
  const { day, start } = place;
  // Today is told as `undefined`, so that coming back later opens the day that is today then, and
  // not the date of the earlier visit.
  useEffect(
    () => tellPlace("day's card", () => (place.isToday ? undefined : machineFormat(place.day))),
    [place],
  );
  const followToday = useStableCallback((next: string) => setPlace(placeOn(dayjs(next))));
  // Whoever is at something over midnight ends it on its card first.
  useEffect(() => {
    if (!place.isToday) return;
    const shown = machineFormat(place.day);
    let usedAt = Date.now();
    return followClock(() => {
      if (document.hidden) return;
      // `usedAt` is renewed only after this line, because `dayOfWork` needs the time of the tick
      // before. Ticks of a hidden page return earlier and leave it as it was.
      const next = isOccupied(null) ? dayOfWork({ day: shown, usedAt }) : todayHere();
      usedAt = Date.now();
      if (next !== shown) followToday(next);
    });
  }, [place, followToday]);
  // Sets `start` to the day as well, which changes the carousel's key and mounts it anew. With a
  // start on the 3rd, a swipe by two gives day 5 and keeps start 3, but a tap on the 5th gives
  // start 5.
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
