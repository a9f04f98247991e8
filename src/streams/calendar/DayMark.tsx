import { Typography } from "@mui/material";
import { isToday } from "../../ui/dates/dateSteps";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import { isFuture, type SpanDay } from "./daySpan";

type DayStatusEntry = {
  /** A day's label. */
  day: string;
  /** How much is due that day, and how much of it is done. */
  count: number;
  completed: number;
};

export type DayCompletion = { required: number; present: number };

export type DayMarks = {
  hasStatus?: boolean;
  status?: readonly DayStatusEntry[];
  /** What a day without a completion of its own asks for. */
  defaultStatus?: { required: number };
  /** By the days' labels. */
  completion?: Readonly<Record<string, DayCompletion>>;
};

const dotsPerRow = 4;

/** A check for a day on which everything was done, or a dot for each thing that was due. */
export default function DayMark({ day, ...marks }: DayMarks & { day: SpanDay }) {
  const due = whatIsDue(day, marks);
  const isComing = isFuture(day.date);
  const isDone = due && due.count > 0 && due.done >= due.count;
  const dots = due && !isDone && !isComing ? Array.from({ length: due.count }, (_, at) => at < due.done) : [];
  return (
    <Typography
      component="span"
      className="day-mark"
      color={isToday(day.date) || (isDone && !isComing) ? "primary" : "textSecondary"}
    >
      {isDone && <FaIcon icon="fas fa-check" />}
      {[dots.slice(0, dotsPerRow), dots.slice(dotsPerRow)].map(
        (row, index) =>
          row.length > 0 && (
            <span key={index} className="day-dots">
              {row.map((isFilled, place) => (
                <span key={place} className={classNames("day-dot", isFilled && "is-done")} />
              ))}
            </span>
          ),
      )}
    </Typography>
  );
}

export function whatIsDue({ label }: SpanDay, marks: DayMarks): { count: number; done: number } | undefined {
  const { defaultStatus, completion, hasStatus, status } = marks;
  if (defaultStatus) {
    const { required, present } = completion?.[label] ?? { ...defaultStatus, present: 0 };
    return { count: required, done: present };
  }
  const entry = hasStatus ? status?.find(({ day }) => day === label) : undefined;
  return entry && { count: entry.count, done: entry.completed };
}
