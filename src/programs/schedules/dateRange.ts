import { type Dayjs, dayjs } from "../../core/support/dates/dates";

const usualLength = 7;

/** "Mar 1 ~ Mar 8, 7 days" */
export function rangeText(start: Dayjs, end: Dayjs, pattern: string): string {
  const days = dayjs.duration(end.diff(start, "day"), "day");
  return `${start.format(pattern)} ~ ${end.format(pattern)}, ${days.humanize()}`;
}

/** The days that a calendar starts with. */
export function rangeToEdit(start?: string | null, end?: string | null): [start: Dayjs, end: Dayjs] {
  const first = start ? dayjs(start) : end ? dayjs(end).subtract(usualLength, "day") : dayjs().startOf("day");
  return [first, end ? dayjs(end) : first.add(usualLength, "day")];
}
