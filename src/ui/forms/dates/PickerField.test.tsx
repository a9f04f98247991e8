import { screen } from "@testing-library/react";
import { beforeAll, expect, test, vi } from "vitest";
import { LanguageService } from "../../../core/start/LanguageService";
import { dayjs, setDateLanguage } from "../../../core/support/dates";
import { Platform } from "../../../core/support/Platform";
import { openForm } from "../formHarness";
import { DateWords } from "./DateWords";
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

test("a date typed in words is taken, and a half-typed one leaves the stored date alone", async () => {
  await setDateLanguage("de");
  const form = [{ path: "day", title: "Day", kind: "date", config: { format: "ll" }, default: "1990-01-01" }];
  const { user, changes } = openForm(form, { day: "1990-01-01" }, { storesDefaults: true });
  const [day, , year] = await screen.findAllByRole("spinbutton");
  await user.click(day!);
  await user.keyboard("14Mai1985");
  await user.click(document.body);
  expect(changes).toEqual([["day", "1985-05-14"]]);
  await user.click(year!);
  await user.keyboard("{Backspace}");
  await user.click(document.body);
  expect(changes).toHaveLength(1);
  expect(screen.getByText("Please enter a valid date")).toBeTruthy();
  await setDateLanguage("en");
});

test("each month that a date field writes, it reads again, in every language", async () => {
  for (const language of LanguageService.langs) {
    await setDateLanguage(language);
    const locale = dayjs.locale();
    const adapter = new DateWords({ locale });
    for (const format of ["D MMM YYYY", "MMMM D YYYY"]) {
      for (let month = 0; month < 12; month++) {
        const day = dayjs(new Date(1985, month, 14));
        const typed = format.split(" ").map((part) => adapter.formatByString(day, part));
        expect(adapter.parse(typed.join(" "), format)?.toDate(), `${typed} in ${language}`).toEqual(
          day.toDate(),
        );
      }
    }
    expect(adapter.parse("31 2 1985", "D M YYYY")?.isValid()).toBe(false);
  }
  await setDateLanguage("en");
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
