import { momentAt } from "./clocks";
import { dayIn, shiftDay } from "./queries/days";

/** The values from the first to the last that a field such as "*", "1-5", "0,30" or "*\/15" names. */
function valuesOf(field: string, first: number, last: number): number[] {
  const wanted = new Set<number>();
  for (const part of field.split(",")) {
    const found = /^(?:\*|(\d+)(?:-(\d+))?)(?:\/(\d+))?$/.exec(part);
    if (!found) throw new Error(`"${field}" is no part of a schedule`);
    const [, from, to, step] = found;
    const start = from ? Number(from) : first;
    const end = to ? Number(to) : from && !step ? start : last;
    for (let value = start; value <= end; value += Number(step ?? 1) || 1) wanted.add(value);
  }
  return [...wanted].filter((value) => value >= first && value <= last).sort((a, b) => a - b);
}

/** When a schedule of five fields (minute, hour, day, month, weekday) comes round next; never, if it can't be read. */
export function nextRun(cron: string, timezone: string, after: Date): string | null {
  try {
    const [minute = "", hour = "", date = "", month = "", weekday = ""] = cron.trim().split(/\s+/);
    const minutes = valuesOf(hour, 0, 23).flatMap((h) => valuesOf(minute, 0, 59).map((m) => h * 60 + m));
    const [dates, months] = [valuesOf(date, 1, 31), valuesOf(month, 1, 12)];
    const weekdays = valuesOf(weekday, 0, 7).map((value) => value % 7);
    let day = dayIn(timezone, after);
    for (let tried = 0; tried < 4 * 366; tried += 1, day = shiftDay(day, 1, "day")) {
      const [, m, d] = day.split("-").map(Number);
      const isDue = months.includes(m!) && dates.includes(d!);
      if (!isDue || !weekdays.includes(new Date(`${day}T00:00Z`).getUTCDay())) continue;
      for (const time of minutes) {
        const moment = momentAt(timezone, day, time);
        if (moment > after) return moment.toISOString();
      }
    }
  } catch {
    // Admins type schedules by hand.
  }
  return null;
}
