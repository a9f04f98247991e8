import { afterEach, expect, test, vi } from "vitest";
import { fakeSession } from "../../server/fakeSession";
import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";
import { dashboardDate } from "./dashboardDate";
import { dayjs, machineFormat } from "./dates";

const zone = process.env.TZ;
afterEach(() => {
  process.env.TZ = zone;
});

test.each([
  { when: "later that day", zone: "America/New_York", now: "2024-03-06T20:00:00Z", shown: "2024-03-04" },
  {
    when: "after a flight west",
    zone: "America/Los_Angeles",
    now: "2024-03-06T20:00:00Z",
    shown: "2024-03-04",
  },
  { when: "after a flight east", zone: "Europe/Berlin", now: "2024-03-07T20:00:00Z", shown: "2024-03-04" },
])("the day that somebody chose: $when it is $shown", ({ zone, now, shown }) => {
  fakeSession();
  process.env.TZ = "America/New_York";
  vi.useFakeTimers({ now: new Date("2024-03-06T15:00:00Z") });
  dashboardDate.save(dayjs("2024-03-04"));
  process.env.TZ = zone;
  vi.setSystemTime(new Date(now));
  expect(machineFormat(dashboardDate.load())).toBe(shown);
});

test("a day that was stored by its beginning is the same wherever that was", () => {
  fakeSession();
  process.env.TZ = "Pacific/Auckland";
  LocalStore.Instance.setOrgItem(StorageKeys.dashboardDate, "2024-06-03T12:00:00.000Z");
  expect(machineFormat(dashboardDate.load())).toBe("2024-06-04");
});

test("a day that was chosen ahead, and seen when it came, is not yesterday's on the next one", () => {
  fakeSession();
  vi.useFakeTimers({ now: new Date("2024-03-06T15:00:00Z") });
  dashboardDate.save(dayjs("2024-03-07"));
  for (const day of ["2024-03-07", "2024-03-08"]) {
    vi.setSystemTime(new Date(`${day}T15:00:00Z`));
    expect(machineFormat(dashboardDate.load())).toBe(day);
  }
});
