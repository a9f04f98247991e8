import { Box, ButtonBase, Typography } from "@mui/material";
import type { CSSProperties } from "react";
import type { Dayjs } from "../../core/support/dates/dates";
import { say } from "../../locales/say";
import { pressable } from "../../ui/buttons/pressable";
import { isToday } from "../../ui/dates/dateSteps";
import { classNames } from "../../ui/layout/classNames";
import DayMark, { type DayMarks, whatIsDue } from "./DayMark";
import { type DaySpan, isFuture, type SpanDay } from "./daySpan";
import "./strips.css";

type DayStripProps = DayMarks & {
  days?: DaySpan;
  /** "table": column heads in place of circles. */
  widget?: "table";
  onClick?: (date: Dayjs) => void;
  /** Of each day's box. */
  style?: CSSProperties;
  className?: string;
  /** Draws the strip faintly, as while its week changes. */
  suspend?: boolean;
};

/** The days of a span side by side, with a mark for what was done on each. */
export default function DayStrip(props: DayStripProps) {
  const { days, widget, onClick, style, className, suspend, ...marks } = props;
  return (
    <div className={classNames("day-strip", className)} style={suspend ? { opacity: 0.5 } : undefined}>
      {days?.days.map((day) =>
        widget === "table" ? (
          <Typography
            key={day.label}
            component="div"
            className="day-column"
            style={style}
            color={isToday(day.date) ? "primary" : "inherit"}
            aria-current={isToday(day.date) ? "date" : undefined}
            {...pressable(onClick && (() => onClick(day.date)))}
          >
            {`${day.date.format("D")} ${day.date.format("ddd")}`}
          </Typography>
        ) : (
          <ButtonBase
            key={day.label}
            className="day-box"
            style={style}
            aria-current={isToday(day.date) ? "date" : undefined}
            aria-pressed={day.active}
            disabled={!onClick}
            onClick={() => onClick?.(day.date)}
          >
            <small className="text-muted">{day.date.format("ddd")}</small>
            <DayCircle {...day} />
            <span className="visually-hidden">
              {[day.date.format("MMMM YYYY"), doneText(whatIsDue(day, marks))].filter(Boolean).join(", ")}
            </span>
            <DayMark day={day} {...marks} />
          </ButtonBase>
        ),
      )}
    </div>
  );
}

const doneText = (due?: { count: number; done: number }) =>
  due && due.count > 0 && say("tasks.done-of", "{done} of {count} done", due);

function DayCircle({ active, date }: SpanDay) {
  const isChosenToday = active && isToday(date);
  return (
    <Box
      component="span"
      className={classNames(
        "day-circle",
        active && !isChosenToday && "is-active",
        isFuture(date) && "text-muted",
      )}
      sx={
        isChosenToday
          ? { bgcolor: "primary.main", color: "primary.contrastText", fontWeight: 700 }
          : undefined
      }
    >
      {date.format("D")}
    </Box>
  );
}
