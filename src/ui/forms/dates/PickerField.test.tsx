import { screen } from "@testing-library/react";
import { beforeAll, expect, test, vi } from "vitest";
import { Platform } from "../../../core/support/Platform";
import { openForm } from "../formHarness";
import { TimeOfDayUtils } from "./TimeOfDayUtils";

beforeAll(() => Platform.initialize("web"));

test("a date counts once its field is left, and one that doesn't exist says so", async () => {
  const form = [{ path: "day", title: "Day", kind: "date", config: { format: "MM/DD/YYYY" } }];
  const { user, changes } = openForm(form, { day: "2026-03-14" });
  const [month, day] = await screen.findAllByRole("spinbutton");
  await user.click(month!);
  await user.keyboard("0231");
  expect(changes).toEqual([]);
  await user.click(document.body);
  expect(changes).toEqual([]);
  expect(screen.getByText("Please enter a valid date")).toBeTruthy();
  await user.click(day!);
  await user.keyboard("28");
  await user.click(document.body);
  expect(changes).toEqual([["day", "2026-02-28"]]);
  expect(screen.queryByText("Please enter a valid date")).toBeNull();
});

test("half past two is a time of the day also when the clocks skip it today", () => {
  const own = process.env.TZ;
  process.env.TZ = "Europe/Berlin";
  vi.useFakeTimers({ now: new Date("2027-03-28T08:00:00Z") });
  const time = new TimeOfDayUtils().parse("02:30 AM", "hh:mm A");
  vi.useRealTimers();
  expect(time?.format("HH:mm")).toBe("02:30");
  process.env.TZ = own;
});
