import { Box, Typography } from "@mui/material";
import { useCallback } from "react";
import { calcDate, type ProgramDates } from "../../core/programs/programDays";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import WeekdayHeader from "../../ui/dates/WeekdayHeader";
import { classNames } from "../../ui/layout/classNames";
import "./calendar.css";

type ShownProgram = ProgramDates & { color?: string | null };

type ProgramCalendarMonthProps = {
  /** Any date of the month. */
  dateObject: Dayjs;
  programs: readonly ShownProgram[];
  active: Dayjs;
  /** Gets the day as "YYYY-MM-DD". */
  onClick: (day: string) => void;
};

const monthKey = "YYYY-MM";
const dayKey = "YYYY-MM-DD";

/** A month with a bar for each program under the days that it covers. */
export default function ProgramCalendarMonth(props: ProgramCalendarMonthProps) {
  const { dateObject, programs, active, onClick } = props;
  const key = machineFormat(dateObject, monthKey);
  const isChosen = key === machineFormat(active, monthKey);
  // Months have their height at once, so the list can begin at the right one before it is seen.
  const scrollHere = useCallback(
    (table: HTMLElement | null) => {
      if (isChosen) table?.scrollIntoView();
    },
    [isChosen],
  );
  const isCurrent = key === machineFormat(dayjs(), monthKey);
  const cells = {
    programs,
    onClick,
    chosen: machineFormat(active, dayKey),
    today: machineFormat(dayjs(), dayKey),
  };
  return (
    <section ref={scrollHere} className="program-month">
      <Typography component="h2" variant="h2" color={isCurrent ? "secondary" : "inherit"}>
        {dateObject.format(dateObject.month() === 0 ? "MMM YYYY" : "MMMM")}
      </Typography>
      <table>
        <WeekdayHeader />
        <tbody>
          {weeksOf(dateObject).map((week, index) => (
            <tr key={index}>
              {week.map((day, place) => (
                <td key={day ? machineFormat(day) : place}>{day && <DayCell day={day} {...cells} />}</td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </section>
  );
}

ProgramCalendarMonth.monthKey = monthKey;
ProgramCalendarMonth.dayKey = dayKey;

/** Rows of seven in the order of the language's week, with gaps before the first day. */
function weeksOf(month: Dayjs): (Dayjs | undefined)[][] {
  const first = month.startOf("month");
  const cells: (Dayjs | undefined)[] = [
    ...Array.from({ length: first.weekday() }, () => undefined),
    ...Array.from({ length: month.daysInMonth() }, (_, index) => first.add(index, "day")),
  ];
  return Array.from({ length: Math.ceil(cells.length / 7) }, (_, row) => cells.slice(row * 7, row * 7 + 7));
}

type DayCellProps = Pick<ProgramCalendarMonthProps, "programs" | "onClick"> & {
  day: Dayjs;
  chosen: string;
  today: string;
};

/** The screen holds more than 1,600 of them, so they are plain elements. */
function DayCell({ day, programs, chosen, today, onClick }: DayCellProps) {
  const key = machineFormat(day, dayKey);
  return (
    <button
      type="button"
      className="plain-button program-month-day"
      aria-label={day.format("LL")}
      aria-current={key === today ? "date" : undefined}
      onClick={() => onClick(key)}
    >
      {key === today ? (
        <Box
          component="span"
          className="program-month-date"
          sx={{ bgcolor: "secondary.main", color: "secondary.contrastText" }}
        >
          {day.date()}
        </Box>
      ) : (
        <span className={classNames("program-month-date", key === chosen && "is-chosen")}>{day.date()}</span>
      )}
      {programs
        .filter((program) => covers(program, day))
        .map(({ id, color }) => (
          <span key={id} className="program-month-bar" style={{ background: color || "#eee" }} />
        ))}
    </button>
  );
}

/** Through the day after the last program day. */
export function covers({ startDate, duration }: ProgramDates, day: Dayjs): boolean {
  const position = calcDate(startDate ?? Number.NaN, day);
  return position >= 1 && position <= (duration ?? 0) + 1;
}
