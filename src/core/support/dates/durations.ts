import type { Dayjs } from "./dates";

const iso = /^P(?:(\d+)Y)?(?:(\d+)M)?(?:(\d+)W)?(?:(\d+)D)?(?:T(?:(\d+)H)?(?:(\d+)M)?(?:(\d+)S)?)?$/;
const units = ["year", "month", "week", "day", "hour", "minute", "second"] as const;

/** Adds an ISO 8601 duration ("P3D") by the calendar; one that can't be read adds nothing. */
export function addDuration(date: Dayjs, duration: string, times = 1): Dayjs {
  const amounts = iso.exec(duration)?.slice(1) ?? [];
  return amounts.reduce(
    (sum, amount, index) => (Number(amount) ? sum.add(Number(amount) * times, units[index]) : sum),
    date,
  );
}
