import { type Dayjs, dayjs, machineFormat } from "./dates";

type Zone = string | null | undefined;

const wholeDay = 86_400_000;
const parts = ["year", "month", "day", "hour", "minute", "second"] as const;
const formats = new Map<string, Intl.DateTimeFormat | undefined>();

function makeFormat(timeZone: string): Intl.DateTimeFormat | undefined {
  const numeric = Object.fromEntries(parts.map((part) => [part, "numeric"]));
  try {
    const format = new Intl.DateTimeFormat("en", { ...numeric, timeZone, hourCycle: "h23" });
    // What stands in for missing locale data knows no zones.
    return format.formatToParts(0).length > 1 ? format : undefined;
  } catch {
    return undefined;
  }
}

/** Nothing where this device's own clock counts: without a zone, or with one that the browser doesn't know. */
function formatOf(zone: Zone): Intl.DateTimeFormat | undefined {
  if (!zone) return undefined;
  if (!formats.has(zone)) formats.set(zone, makeFormat(zone));
  return formats.get(zone);
}

/** What the clock shows at a moment, as if it were in UTC. */
function shownBy(format: Intl.DateTimeFormat, moment: number): number {
  const shown = new Map(format.formatToParts(moment).map(({ type, value }) => [type, Number(value)]));
  const [year, month, ...rest] = parts.map((part) => shown.get(part)!) as [number, number, number];
  return Date.UTC(year, month - 1, ...rest);
}

/** When the clocks in a zone show an hour (9.5 is half past nine) of a day, or show it first where it comes twice. */
export function momentIn(zone: Zone, day: Dayjs, hour = 0): Dayjs {
  const [hours, minutes] = [Math.floor(hour), Math.round((hour % 1) * 60)] as const;
  const format = formatOf(zone);
  // In some countries a day of the year begins at one.
  if (!format) return day.startOf("day").hour(hours).minute(minutes);
  const wanted = Date.UTC(day.year(), day.month(), day.date(), hours, minutes);
  // The clocks may change in between.
  const [first, second] = [wanted - wholeDay, wanted + wholeDay].map(
    (near) => wanted - (shownBy(format, near) - near),
  ) as [number, number];
  const isSecond = shownBy(format, first) !== wanted && shownBy(format, second) === wanted;
  return dayjs(isSecond ? second : first);
}

/** The day ("YYYY-MM-DD") that it is in a zone at a moment. */
export function dayIn(zone: Zone, moment: string): string {
  const format = formatOf(zone);
  return machineFormat(format ? dayjs.utc(shownBy(format, Date.parse(moment))) : moment);
}
