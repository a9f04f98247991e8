import { dayjs } from "../../../core/support/dates/dates";

/** Short names with the bit that each has in the day mask of an entry, Monday first. */
export const weekdays = () =>
  [1, 2, 3, 4, 5, 6, 7].map((day) => ({
    bit: 1 << (day - 1),
    // Some languages end short names with a dot.
    name: dayjs().isoWeekday(day).format("ddd").replace(".", ""),
  }));

/** "Mon, Wed, Fri" */
export const namesOfDays = (mask?: number | null): string =>
  weekdays()
    .filter(({ bit }) => (mask ?? 0) & bit)
    .map(({ name }) => name)
    .join(", ");
