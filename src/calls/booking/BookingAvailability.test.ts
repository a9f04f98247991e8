import { beforeEach, expect, test, vi } from "vitest";
import { dayjs } from "../../core/support/dates/dates";
import { BookingAvailability } from "./BookingAvailability";

const wednesday = dayjs("2026-03-04");
const openings = (...texts: string[]) => ({
  blackoutMask: texts.map((timeExpression) => ({ timeExpression })),
  disablePast: true,
  display: "off",
});

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 2, 4) });
});

test.each([
  { when: "one window", texts: ["3:9:00-3:11:00"], slots: [9, 9.5, 10, 10.5] },
  { when: "windows overlap", texts: ["3:9:30-3:10:30", "3:9:00-3:10:00"], slots: [9, 9.5, 10] },
  { when: "a window lasts for some days", texts: ["1:9:00-5:9:30"], slots: [9] },
  { when: "the days are wrong way round", texts: ["5:9:00-1:12:00"], slots: [] },
  { when: "it ends before it starts", texts: ["3:12:00-3:9:00"], slots: [] },
  { when: "a text can't be read", texts: ["Wednesdays", "", "a:b:c-d:e:f", "3:9:00-3:9:30"], slots: [9] },
])("slots when $when", ({ texts, slots }) => {
  expect(BookingAvailability.slotsOf(openings(...texts), wednesday)).toEqual(slots);
});

test.each([
  { period: { periodStart: "2026-03-05" }, isOpen: false },
  { period: { periodStart: "2026-03-04" }, isOpen: true },
  { period: { periodStart: "2026-02-01", periodEnd: "2026-03-03" }, isOpen: false },
  { period: { periodEnd: "2026-01-01" }, isOpen: true },
])("a window of the period $period", ({ period, isOpen }) => {
  const options = { blackoutMask: [{ timeExpression: "3:9:00-3:10:00", ...period }] };
  expect(BookingAvailability.getAvailableTimeSpans(options, wednesday)).toHaveLength(isOpen ? 1 : 0);
});

test.each(["America/New_York", "Pacific/Auckland"])(
  "a period whose days are stored in UTC has the same days in %s",
  (zone) => {
    const own = process.env.TZ;
    process.env.TZ = zone;
    const day = "2026-03-04T00:00:00Z";
    const window = { timeExpression: "0:9:00-6:10:00", periodStart: day, periodEnd: day, timezone: zone };
    const open = ["2026-03-03", "2026-03-04", "2026-03-05"].filter(
      (date) => BookingAvailability.slotsOf({ blackoutMask: [window] }, dayjs(date)).length > 0,
    );
    process.env.TZ = own;
    expect(open).toEqual(["2026-03-04"]);
  },
);

test.each([
  { day: "2026-03-03", expected: [true, undefined] },
  { day: "2026-03-04", expected: [false, undefined] },
  { day: "2026-03-07", expected: [true, "off"] },
])("$day is closed: $expected", ({ day, expected }) => {
  expect(BookingAvailability.isBlackoutDate(openings("1:9:00-5:10:00"), dayjs(day))).toEqual(expected);
});

test.each([
  { zone: "Europe/Berlin", day: "2026-03-04", first: 9, last: 14.5 },
  { zone: "America/New_York", day: "2026-03-04", first: 3, last: 8.5 },
  // Summer time begins three weeks earlier there.
  { zone: "America/New_York", day: "2026-03-11", first: 4, last: 9.5 },
  { zone: "America/New_York", day: "2026-04-01", first: 3, last: 8.5 },
  { zone: "Asia/Kolkata", day: "2026-03-04", first: 13.5, last: 19 },
  // Friday afternoon in Berlin is early on Saturday here.
  { zone: "Pacific/Auckland", day: "2026-03-07", first: 0, last: 2.5 },
])("Berlin's hours in $zone on $day", ({ zone, day, first, last }) => {
  const own = process.env.TZ;
  process.env.TZ = zone;
  const hours = { timeExpression: "1:9:00-5:15:00", timezone: "Europe/Berlin" };
  const slots = BookingAvailability.slotsOf({ blackoutMask: [hours] }, dayjs(day));
  process.env.TZ = own;
  expect([slots[0], slots.at(-1)]).toEqual([first, last]);
});

test("what is over offers nothing, though the arrows lead to it", () => {
  vi.setSystemTime(new Date(2026, 2, 4, 9, 40));
  const everyDay = openings("0:9:00-6:10:00");
  expect(BookingAvailability.slotsOf(everyDay, wednesday.subtract(1, "day"))).toEqual([]);
  expect(BookingAvailability.slotsOf(everyDay, wednesday)).toEqual([9.5]);
});

test.each([
  ["skip an hour", "Europe/Berlin", "2027-03-28", "0:1:00-0:4:00", [1, 1.5, 3, 3.5]],
  // When Berlin opens, it is one o'clock here for the second time.
  ["repeat one", "America/New_York", "2026-11-01", "0:7:00-0:9:00", [2, 2.5]],
  ["skip midnight", "Africa/Cairo", "2027-04-30", "5:9:00-5:10:00", [10, 10.5]],
])("Berlin's hours where the clocks %s", (_change, zone, day, timeExpression, slots) => {
  const own = process.env.TZ;
  process.env.TZ = zone;
  const window = { timeExpression, timezone: "Europe/Berlin" };
  const found = BookingAvailability.slotsOf({ blackoutMask: [window] }, dayjs(day));
  process.env.TZ = own;
  expect(found).toEqual(slots);
});
