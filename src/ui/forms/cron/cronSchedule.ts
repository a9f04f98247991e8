/** When something runs again and again. */
export type CronSchedule = {
  every: "hour" | "day" | "week" | "month";
  /** Minutes after midnight. What runs every hour only goes by those after the full one. */
  time: number;
  /** Weekdays as a mask, Monday first. */
  days: number;
  /** Of the month. */
  day: number;
};

export const proposedSchedule: CronSchedule = { every: "day", time: 480, days: 1, day: 1 };

const bitOf = (weekday: number) => 1 << ((weekday + 6) % 7);

/** "1-5" and "0,6" as a mask; nothing for what can't be read. */
function maskOf(weekdays: string): number {
  let mask = 0;
  for (const part of weekdays.split(",")) {
    const [, from, to = from] = /^([0-7])(?:-([0-7]))?$/.exec(part) ?? [];
    if (!from || !to || to < from) return 0;
    for (let day = Number(from); day <= Number(to); day += 1) mask |= bitOf(day);
  }
  return mask;
}

/** The last day that every month has: others leave months out. */
export const lastDay = 28;

const simple = /^([0-5]?\d) ([01]?\d|2[0-3]|\*) ([1-9]|1\d|2[0-8]|\*) \* (\S+)$/;

/** What a simple cron expression says, and what it leaves open as it was `before`; nothing for all others. */
export function readCron(text: string, before = proposedSchedule): CronSchedule | undefined {
  const found = simple.exec(text.trim());
  if (!found) return undefined;
  const [minute, hour, day, weekdays] = found.slice(1) as [string, string, string, string];
  if (hour === "*") {
    const time = before.time - (before.time % 60) + Number(minute);
    return day === "*" && weekdays === "*" ? { ...before, every: "hour", time } : undefined;
  }
  const time = Number(hour) * 60 + Number(minute);
  if (weekdays === "*") {
    return day === "*"
      ? { ...before, every: "day", time }
      : { ...before, every: "month", time, day: Number(day) };
  }
  const days = maskOf(weekdays);
  return day === "*" && days ? { ...before, every: "week", time, days } : undefined;
}

export function cronOf({ every, time, days, day }: CronSchedule): string {
  const clock = `${time % 60} ${Math.floor(time / 60)}`;
  const weekdays = [1, 2, 3, 4, 5, 6, 0].filter((weekday) => days & bitOf(weekday));
  return {
    hour: `${time % 60} * * * *`,
    day: `${clock} * * *`,
    week: `${clock} * * ${weekdays}`,
    month: `${clock} ${day} * *`,
  }[every];
}
