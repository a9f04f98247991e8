import { useLayoutEffect, useState } from "react";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import { LanguageDateFormats } from "../../core/support/dates/LanguageDateFormats";
import { useToday } from "../../core/support/dates/useToday";
import { Platform } from "../../core/support/platform/Platform";
import { LocalStore } from "../../core/support/storage/LocalStore";
import DateNavigator from "../../ui/dates/DateNavigator";
import { stepDate } from "../../ui/dates/dateSteps";
import CalendarButtons from "./CalendarButtons";
import CalendarMonth from "./CalendarMonth";
import type { CalendarProps } from "./CalendarScreen";
import DispatchListFromDate from "./DispatchListFromDate";
import { useAgendaHeader } from "./useAgendaHeader";

const storageKey = "Calendar";
const cycle = ["agenda", "month"];
const modeIcons: Record<string, string> = { agenda: "th-list", month: "calendar", week: "calendar-week" };

/** One thing at a time: the agenda, the month, or a day of it under its week. */
export default function CalendarOnPhone({ month, agenda, place }: CalendarProps) {
  const [display, setDisplay] = useState(() => LocalStore.Instance.getOrgItem(storageKey) ?? "agenda");
  const { ctx, day, move, goTo, select } = place;
  const { header, reached, follow, onScroll, restart } = useAgendaHeader();
  const shown = day ?? ctx;
  const isTodayShown = shown.isSame(useToday(), "day");
  const isAgenda = display === "agenda";

  // The other calendar, which a turned tablet has, goes on where somebody read.
  useLayoutEffect(
    () => () => {
      if (reached.current) goTo(dayjs(reached.current));
    },
    [reached, goTo],
  );

  const show = (date: Dayjs) => {
    goTo(date);
    restart();
  };
  const jump = (step: 1 | -1) => move(day ? ctx.add(step, "week") : stepDate(ctx, step, "jumpMonth", "week"));
  const switchMode = () => {
    const next = cycle[cycle.indexOf(display) + 1] ?? cycle[0]!;
    LocalStore.Instance.setOrgItem(storageKey, next);
    setDisplay(next);
    select(undefined);
    restart();
  };
  return (
    <>
      <DateNavigator
        asTitle
        date={shown}
        change={show}
        format={day || isAgenda ? LanguageDateFormats.formatForLang("week") : "weekMonth"}
        alignDate="week"
        header={header}
        switcher={
          <CalendarButtons
            // In a small window of a computer nobody swipes.
            onStep={Platform.isWeb && !isAgenda ? jump : undefined}
            onToday={isTodayShown ? undefined : () => show(dayjs())}
            icon={modeIcons[display] ?? "calendar"}
            onSwitch={switchMode}
          />
        }
      />
      {isAgenda ? (
        <div onScrollCapture={onScroll}>
          <DispatchListFromDate query={agenda} ctx={shown} cardNotify={follow} />
        </div>
      ) : (
        <CalendarMonth ctx={ctx} day={day} onSelect={select} query={month} onJump={jump} />
      )}
    </>
  );
}
