import { type ReactNode, useEffect } from "react";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { type DaySpan, daySpan, type SpanSettings } from "./daySpan";

type WeekSpanProps = SpanSettings & {
  date?: Dayjs | Date | string | null;
  change: (date: Dayjs, span: DaySpan) => void;
  children?: ReactNode;
};

/** Tells its owner the days around a date, at first and whenever the date moves to another day. */
export default function WeekSpan({ date, change, children, ...settings }: WeekSpanProps) {
  const day = date ? machineFormat(date) : undefined;
  const report = useStableCallback(() => {
    if (!date) return;
    const chosen = dayjs(date);
    change(chosen, daySpan(chosen, settings));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another time of the same day changes nothing
  useEffect(() => {
    report();
  }, [day, report]);
  return children;
}
