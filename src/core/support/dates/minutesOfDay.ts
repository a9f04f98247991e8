import type { Dayjs } from "dayjs";
import { say } from "../../../locales/say";
import { withMarks } from "../numbers/numbers";
import { spokenLanguage } from "../platform/spokenLanguage";
import { dayjs } from "./dates";

const noon = 720;
const wholeDay = 1440;

/** Hours without a leading zero, then minutes and seconds: "0:02:05". */
function clock(seconds: number): string {
  const whole = Math.round(seconds);
  const pair = (value: number) => String(value).padStart(2, "0");
  return `${Math.floor(whole / 3600)}:${pair(Math.floor(whole / 60) % 60)}:${pair(whole % 60)}`;
}

export function minutesToString(minutes: number): string {
  return clock(minutes * 60).replace(/:00$/, "");
}

export function minutesToHrs(minutes: number): string {
  return say("time.hours", "{hours} hrs", { hours: withMarks((minutes / 60).toFixed(2)) });
}

/** The time of day as the language writes it, in English with "am" or "pm" apart. */
export function atTimeArray(minutes?: number | null): [text: string, suffix?: "am" | "pm"] {
  if (minutes === undefined || minutes === null) return [""];
  const time = minutes % wholeDay;
  if (spokenLanguage.code !== "en") return [minutesToMoment(time).format("LT")];
  if (time === 0) return [say("time.midnight", "Midnight")];
  if (time === noon) return [say("time.noon", "Noon")];
  if (time < noon) return [minutesToString(time), "am"];
  return [minutesToString(time < noon + 60 ? time : time - noon), "pm"];
}

export function atTime(minutes?: number | null): string | undefined {
  if (minutes === undefined || minutes === null) return undefined;
  return atTimeArray(minutes).filter(Boolean).join(" ");
}

export function timeRange(start?: number | null, end?: number | null): string | undefined {
  if (start === undefined || start === null || end === undefined || end === null) return undefined;
  const [from, fromSuffix] = atTimeArray(start);
  const [to, toSuffix] = atTimeArray(end);
  const beginning = fromSuffix && fromSuffix !== toSuffix ? `${from} ${fromSuffix}` : from;
  return `${beginning}-${to}${toSuffix ? ` ${toSuffix}` : ""}`;
}

export function timeDelta(start?: number | null, end?: number | null): string | undefined {
  if (start === undefined || start === null || end === undefined || end === null) return undefined;
  return end < start ? say("time.invalid-range", "Invalid range") : minutesToHrs(end - start);
}

/** By the clock on the wall, also on the days when it is changed. */
export function momentToMinutes(date: Dayjs | Date): number {
  const time = dayjs(date);
  return time.hour() * 60 + time.minute();
}

/**
 * By the clock as well: on two days of the year midnight is not that many minutes ago. One of them lacks an hour,
 * in some countries its first, which the day before it has.
 */
export function minutesToMoment(minutes: number): Dayjs {
  const today = dayjs().startOf("day");
  const isWhole = today.hour() === 0 && today.add(1, "day").diff(today, "minute") >= wholeDay;
  return (isWhole ? today : today.subtract(1, "day").startOf("day")).minute(minutes);
}

const weekdayBits = ["Mon", "Tue", "Wed", "Thu", "Fri", "Sat", "Sun"];

export function dayMask(mask?: number | null): string[] {
  return weekdayBits.filter((_, bit) => (mask ?? 0) & (1 << bit));
}

/** "01:01"; hours only when there are any. */
export function asElapsed(seconds: number): string {
  return clock(seconds).replace(/^0:/, "");
}

/** Up to 90 seconds stay a plain number. */
export function asSeconds(seconds?: number | null): string | number {
  if (!seconds) return "0:00";
  return seconds <= 90 ? seconds : asElapsed(seconds);
}
