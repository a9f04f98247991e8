import { afterEach, expect, test } from "vitest";
import { LanguageService } from "../../start/LanguageService";
import { dateLocaleName, dayjs, inGivenOrder, machineFormat, setDateLanguage } from "./dates";

afterEach(() => setDateLanguage("en"));

test.each([
  ["DDD", "41"],
  ["DDDD", "041"],
  ["E e", "7 0"],
  ["D DD Do", "10 10 10th"],
  ["[DDD e] dddd", "DDD e Sunday"],
  ["YYYY-Q", "2019-1"],
  ["GGGG-WW", "2019-06"],
  ["GGGG-ww", "2019-07"],
])("the pattern %s writes %s", (pattern, text) => {
  expect(dayjs("2019-02-10").format(pattern)).toBe(text);
});

test("every language of the client has its own dates", async () => {
  for (const language of LanguageService.langs) {
    await setDateLanguage(language);
    expect(dayjs().locale()).toBe(dateLocaleName(language));
  }
});

test.each([
  ["de", "24. Dez.|24. Dez. 2026|Dez. 2026|Do. 24. Dezember"],
  ["ja", "12月24日|2026年12月24日|2026年12月|木 12月24日"],
  ["ar", "24 ديسمبر|24 ديسمبر 2026|ديسمبر 2026|خميس 24 ديسمبر"],
])("%s has its own order of day, month and year", async (language, texts) => {
  await setDateLanguage(language);
  const patterns = ["MMM D", "MMM D, YYYY", "YYYY MMM", "ddd MMMM D"];
  expect(patterns.map((pattern) => dayjs("2026-12-24").format(pattern)).join("|")).toBe(texts);
});

test("a date stands in the order of an org's own pattern", async () => {
  await setDateLanguage("de");
  expect(dayjs("2026-12-24").format(inGivenOrder("MMMM D, YYYY [im D]"))).toBe("Dezember 24, 2026 im D");
});

test("Arabic counts minutes, hours and days in their own plurals", async () => {
  await setDateLanguage("ar");
  const now = dayjs("2026-03-04T12:00:00");
  const ago = [0, 2, 5, 41].map((minutes) => now.subtract(minutes, "minute").from(now));
  expect(ago).toEqual(["الآن", "قبل دقيقتين", "قبل 5 دقائق", "قبل 41 دقيقة"]);
  expect(dayjs.duration(2, "hours").humanize()).toBe("ساعتان");
});

test("dates for machines ignore the language", async () => {
  await setDateLanguage("ar");
  expect(machineFormat("2019-02-10")).toBe("2019-02-10");
  expect(machineFormat("2019-02-10", "ddd D MMM")).toBe("Sun 10 Feb");
});

test("the language chosen last wins", async () => {
  await Promise.all([setDateLanguage("de"), setDateLanguage("en")]);
  expect(dayjs().locale()).toBe("en");
});
