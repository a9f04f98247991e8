import { afterEach, expect, test } from "vitest";
import { LanguageService } from "../start/LanguageService";
import { dateLocaleName, dayjs, machineFormat, setDateLanguage } from "./dates";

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

test("dates for machines ignore the language", async () => {
  await setDateLanguage("ar");
  expect(machineFormat("2019-02-10")).toBe("2019-02-10");
  expect(machineFormat("2019-02-10", "ddd D MMM")).toBe("Sun 10 Feb");
});

test("the language chosen last wins", async () => {
  await Promise.all([setDateLanguage("de"), setDateLanguage("en")]);
  expect(dayjs().locale()).toBe("en");
});
