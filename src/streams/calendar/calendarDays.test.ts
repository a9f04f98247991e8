import { afterAll, afterEach, beforeAll, describe, expect, test } from "vitest";
import { dayjs, machineFormat, setDateLanguage } from "../../core/support/dates/dates";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { daySpan } from "./daySpan";
import { buildWeeks, groupByDay } from "./monthDays";
import { movePlace } from "./useCalendarPlace";

/** Clocks change at 2:00, at midnight, by half an hour, and never. */
const zones = ["Europe/Berlin", "America/Santiago", "Australia/Lord_Howe", "Asia/Tokyo"];
const dayLength = 86_400_000;

test("a day's entries stand in the order of their times, those without one first", () => {
  const entries = ["T21:00", "T08:30", undefined].map((time) =>
    Object.assign(new Dispatch(), { when: "2026-05-04", startTime: time && `2026-05-04${time}` }),
  );
  expect(groupByDay(entries).get("2026-05-04")).toEqual(entries.toReversed());
});

test.each([
  { date: "2026-05-05", day: "2026-05-05" },
  { date: "2026-01-05", day: "2026-05-04" },
])("an entry of 4 May whose time has the date $date stands on $day", ({ date, day }) => {
  const entry = Object.assign(new Dispatch(), { when: "2026-05-04", startTime: `${date}T08:30Z` });
  expect([...groupByDay([entry]).keys()]).toEqual([day]);
});

/** The calendar's own days, which no clock touches. */
const follows = (first: string, second: string) => Date.parse(second) - Date.parse(first) === dayLength;
const isRow = (days: string[]) => days.every((day, index) => index === 0 || follows(days[index - 1]!, day));
const daysOf2026 = Array.from({ length: 365 }, (_, index) =>
  new Date(Date.UTC(2026, 0, 1 + index)).toISOString().slice(0, 10),
);

describe.each(zones)("a year in %s", (zone) => {
  const own = process.env.TZ;
  beforeAll(() => {
    process.env.TZ = zone;
    expect(dayjs().utcOffset()).toBe(dayjs().tz(zone).utcOffset());
  });
  afterAll(() => {
    process.env.TZ = own;
  });
  afterEach(() => setDateLanguage("en"));

  test.each(["00:00", "02:30", "23:59"])("every week has its seven days, seen from %s", (time) => {
    const wrong = daysOf2026.filter((day) => {
      const span = daySpan(dayjs(`${day}T${time}`), { align: "isoWeek", format: "YYYY-MM-DD" });
      const labels = span.days.map(({ label }) => label);
      const chosen = span.days.filter(({ active }) => active).map(({ label }) => label);
      return !(
        labels.length === 7 &&
        new Date(labels[0]!).getUTCDay() === 1 &&
        isRow([...labels, machineFormat(span.end)]) &&
        chosen.join() === day
      );
    });
    expect(wrong).toEqual([]);
  });

  test("the chosen day moves on as many days as the weeks on screen", () => {
    const wrong = daysOf2026.slice(10).filter((day, index) => {
      const ctx = dayjs(`${daysOf2026[index]}T23:30`);
      const place = movePlace({ ctx, day: ctx.add(3, "day").startOf("day") }, ctx.add(1, "week"));
      return machineFormat(place.day!) !== day;
    });
    expect(wrong).toEqual([]);
  });

  test.each([
    ["en", 0],
    ["de", 1],
    ["ar", 6],
  ])("every month grid has 35 days in a row, in %s from weekday %i on", async (language, weekday) => {
    await setDateLanguage(language);
    const wrong = daysOf2026.filter((day) => {
      const keys = buildWeeks(dayjs(day))
        .flat()
        .map(({ key }) => key);
      return !(
        keys.length === 35 &&
        new Date(keys[0]!).getUTCDay() === weekday &&
        isRow(keys) &&
        keys.indexOf(day) >= 0 &&
        keys.indexOf(day) < 7
      );
    });
    expect(wrong).toEqual([]);
  });
});

test.each([
  ["P1M", "P1W", ["2026-03-01", "2026-03-08", "2026-03-15", "2026-03-22", "2026-03-29"]],
  ["P3D", "nonsense", ["2026-03-01", "2026-03-02", "2026-03-03"]],
  ["", "P1M", ["2026-03-01"]],
])("a span of %s in steps of %s", (length, period, labels) => {
  const span = daySpan(dayjs("2026-03-17"), { align: "month", length, period, format: "YYYY-MM-DD" });
  expect(span.days.map(({ label }) => label)).toEqual(labels);
});
