import { createTheme, ThemeProvider } from "@mui/material";
import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { beforeAll, expect, test, vi } from "vitest";
import { LanguageService } from "../../../core/start/LanguageService";
import { dayjs, machineFormat, setDateLanguage } from "../../../core/support/dates/dates";
import { Platform } from "../../../core/support/platform/Platform";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { openForm } from "../formHarness";
import { DateWords } from "./DateWords";
import PickerField from "./PickerField";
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

test.each([
  { language: "el", typed: "14Μαΐ1985", day: "1985-05-14" },
  { language: "el", typed: "14μαιου1985", day: "1985-05-14" },
  { language: "el", typed: "14Μα{ArrowRight}1985" },
  { language: "cs", typed: "14cervenec1985", day: "1985-07-14" },
  { language: "cs", typed: "14červen 1985", day: "1985-06-14" },
  { language: "cs", typed: "14červ{ArrowRight}1985" },
  { language: "vi", typed: "14tháng 51985", day: "1985-05-14" },
  { language: "th", typed: "14ม.ค.1985", day: "1985-01-14" },
  { language: "ja", typed: "1985121", day: "1985-12-01" },
  { language: "de", typed: "3. 5. 1985", day: "1985-05-03" },
  { language: "de", typed: "14 May 1985", day: "1985-05-14" },
  { language: "fi", typed: "14 mar 1985", day: "1985-11-14" },
  { language: "en", typed: "jun141985", day: "1985-06-14" },
  { language: "en", typed: "October 3, 1985", day: "1985-10-03" },
  { language: "en", typed: "1/5/1985", day: "1985-01-05" },
  { language: "en", typed: "ju{ArrowRight}141985" },
])("$typed is taken as $day in $language", async ({ language, typed, day }) => {
  await setDateLanguage(language);
  const form = [{ path: "day", title: "Day", kind: "date", config: { format: "ll" } }];
  const { user, changes } = openForm(form, { day: "1990-03-02" });
  const [first] = await screen.findAllByRole("spinbutton");
  await user.click(first!);
  await user.keyboard(typed);
  await user.click(document.body);
  expect(changes).toEqual(day ? [["day", day]] : []);
  if (!day) expect(screen.getByText("Please enter a valid date")).toBeTruthy();
  await setDateLanguage("en");
});

test("in Arabic, too, a date is typed from its day on", async () => {
  await setDateLanguage("ar");
  document.dir = "rtl";
  const onPick = vi.fn();
  renderWithTexts(
    <ThemeProvider theme={createTheme({ direction: "rtl" })}>
      <PickerField kind="date" value={dayjs("1990-03-02")} onPick={onPick} date={{ format: "ll" }} />
    </ThemeProvider>,
  );
  const user = userEvent.setup();
  const [day] = await screen.findAllByRole("spinbutton");
  await user.click(day!);
  await user.keyboard("14 مايو 1985");
  await user.click(document.body);
  expect(machineFormat(onPick.mock.lastCall?.[0])).toBe("1985-05-14");
  document.dir = "";
  await setDateLanguage("en");
});

/** All names that languages have for a month, as people type them. */
function monthNames(language: string, month: number): Set<string> {
  const date = new Date(1985, month, 14);
  const own = dayjs.Ls[dayjs.locale()] as unknown as Record<"months" | "monthsShort", unknown>;
  const ofLibrary = [own.months, own.monthsShort].flatMap((names) =>
    typeof names === "function"
      ? ["MMMM", "D MMMM"].map((format) => names(dayjs(date), format) as string)
      : Array.isArray(names)
        ? [names[month] as string]
        : [],
  );
  const ofBrowser = (["long", "short"] as const).flatMap((length) =>
    [{ month: length }, { month: length, day: "numeric" } as const].map(
      (options) =>
        new Intl.DateTimeFormat(`${language}-u-ca-gregory`, options)
          .formatToParts(date)
          .find(({ type }) => type === "month")!.value,
    ),
  );
  const names = [...ofLibrary, ...ofBrowser];
  const plain = names.map((name) => name.normalize("NFD").replace(/[\u0300-\u036f]/g, ""));
  return new Set([...names, ...plain, ...plain.map((name) => name.toLocaleUpperCase(language))]);
}

test.each(LanguageService.langs)("all names of all months are read in %s", async (language) => {
  await setDateLanguage(language);
  const adapter = new DateWords({ locale: dayjs.locale() });
  for (let month = 0; month < 12; month++) {
    const day = dayjs(new Date(1985, month, 14));
    for (const name of monthNames(language, month)) {
      for (const [typed, format] of [
        [`14 ${name} 1985`, "D MMM YYYY"],
        [`${name} 14 1985`, "MMMM D YYYY"],
      ]) {
        expect(adapter.parse(typed!, format!)?.toDate(), typed).toEqual(day.toDate());
      }
    }
  }
  expect(adapter.parse("31 2 1985", "D M YYYY")?.isValid()).toBe(false);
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
