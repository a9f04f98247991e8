/*
 * Checks that a typed text is read as the day it means. One test writes the days of two years by
 * several patterns and reads them back; two tables hold texts as people write them, by language or
 * by browser locale. The language is shared state that outlives a test, so it has to be set before
 * a pattern or a writing is made, and is put back to English after each test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { LanguageService } from "../../../core/start/LanguageService";
import { dayjs, machineFormat, setDateLanguage } from "../../../core/support/dates/dates";
import { spokenLanguage } from "../../../core/support/platform/spokenLanguage";
import { ownWriting } from "./ownWriting";
import { typedDay } from "./typedDay";

const speak = (language: string) => {
  spokenLanguage.code = language;
  // Handed on so that callers can wait for it; month names and patterns are taken from this
  // language right afterwards.
  return setDateLanguage(language);
};
afterEach(() => {
  vi.restoreAllMocks();
  return speak("en");
});

test.each(LanguageService.langs)("in %s, a field reads every day that it writes", async (language) => {
  await speak(language);
  for (const pattern of ["ll", "LL", "L", "MMMM D, YYYY", "MM/DD/YYYY"]) {
    // The latest year lies beyond the days written, for patterns with two-digit years: "27"
    // becomes 27 + 100 * floor((2040 - 27) / 100) = 2027, whereas 2026 as the latest would make it
    // 1927.
    const writing = ownWriting(pattern, 2040);
    // Runs through 2027 and 2028; the second is a leap year, so February 29th is read too.
    for (let day = dayjs("2027-01-01"); day.year() < 2029; day = day.add(1, "day")) {
      const text = day.format(pattern);
      expect(typedDay(text, writing), text).toBe(machineFormat(day));
    }
  }
});

// Rows with `undefined` are texts that must be refused. "13/5/1985" has no thirteenth month in the
// English order, so all orders are tried and just day-first fits. "14 mar 1985" is November in
// Finnish, as the first language with a match goes before English.
test.each([
  ["ja", "１９７９／５／５", "1979-05-05"],
  ["ja", "昭和54年5月5日", "1979-05-05"],
  ["ja", "平成元年５月３日生まれ", "1989-05-03"],
  ["ja", "S60.5.3", "1985-05-03"],
  ["ja", "60年5月3日", undefined],
  ["ar", "٢٩ فبراير ١٩٨٤", "1984-02-29"],
  ["ar", "الجمعة، 3 اغسطس 1985", "1985-08-03"],
  ["cs", "v pátek 3. 5. 1985", "1985-05-03"],
  ["cs", "14. cervence 1985", "1985-07-14"],
  ["cs", "14. červ 1985", undefined],
  ["da", "tirsdag den 5. maj 1979", "1979-05-05"],
  ["de", "3. 5. 85", "1985-05-03"],
  ["de", "3. Mai 85", "1985-05-03"],
  ["de", "Mo., den 4.3.85", "1985-03-04"],
  ["de", "030585", "1985-05-03"],
  ["de", "051985", undefined],
  ["de", "14 May 1985", "1985-05-14"],
  ["de", "30.2.05", undefined],
  ["de", "05031985", "1985-03-05"],
  ["el", "14 μαιου 1985", "1985-05-14"],
  ["es", "5 de mayo de 1979", "1979-05-05"],
  ["es", "mar, 7 de mayo del 85", "1985-05-07"],
  ["fi", "14 mar 1985", "1985-11-14"],
  ["fr", "1er août 1985", "1985-08-01"],
  ["hu", "1985. május 5-én", "1985-05-05"],
  ["hu", "1985. V. 3.", "1985-05-03"],
  ["id", "5 Agustus 1979", "1979-08-05"],
  ["it", "29 febbraio 1984", "1984-02-29"],
  ["ko", "1979년 5월 5일", "1979-05-05"],
  ["ms", "5 Ogos 1979", "1979-08-05"],
  ["nl", "29 februari 1985", undefined],
  ["no", "17. mai 1979", "1979-05-17"],
  ["pl", "5 maja 1979 r.", "1979-05-05"],
  ["pl", "3 X 85r.", "1985-10-03"],
  ["pt", "15 de março de 1984", "1984-03-15"],
  ["ru", "пт, 3 сент. 85 г.", "1985-09-03"],
  ["ru", "5 мая 1979 года", "1979-05-05"],
  ["sv", "1979-05-03", "1979-05-03"],
  ["sv", "den 3/5 1985", "1985-05-03"],
  ["sv", "040503", "2004-05-03"],
  ["sv", "5 maj 04", "2004-05-05"],
  ["sv", "3/5 04", undefined],
  ["th", "3 พค 2528", "1985-05-03"],
  ["th", "3 พ.ค. 28", undefined],
  ["th", "๕ พฤษภาคม พ.ศ. ๒๕๒๒", "1979-05-05"],
  ["th", "29 ก.พ. 1984", "1984-02-29"],
  ["tl", "ika-5 ng Mayo 1979", "1979-05-05"],
  ["tr", "5 KASIM 1979", "1979-11-05"],
  ["vi", "Thứ 6, 3 thg 5, 1985", "1985-05-03"],
  ["vi", "ngày 5 tháng 12 năm 1979", "1979-12-05"],
  ["zh", "1979年5月5日", "1979-05-05"],
  ["zh", "85年5月3号 星期五", "1985-05-03"],
  ["zh-tw", "民國74年5月5日", "1985-05-05"],
  ["en", "3 May 1985", "1985-05-03"],
  ["en", "1/5/1985", "1985-01-05"],
  ["en", "13/5/1985", "1985-05-13"],
  ["en", "5/1/35", "1935-05-01"],
  ["en", "5/1/19855", undefined],
  ["en", "Ju 14, 1985", undefined],
  ["en", "Fri, May 3rd, '85", "1985-05-03"],
  ["en", "14/9/1405", undefined],
  ["en", "May 14", undefined],
  ["en", "5 May or June 1985", undefined],
])('in %s, "%s" is %s', async (language, text, day) => {
  await speak(language);
  // With 2026 as the latest year, "5/1/35" is 35 + 100 * floor(1991 / 100) = 1935.
  expect(typedDay(text, ownWriting("ll", 2026))).toBe(day);
});

// The client's language stays English here, so "Jänner" and the day-first reading of "3/5/1985"
// have to come from the browser's locale.
test.each([
  ["he-IL", "יום שישי, 3 במאי 1985", "1985-05-03"],
  ["hi-IN", "३ फरवरी १९८५", "1985-02-03"],
  ["de-AT", "3. Jänner 1985", "1985-01-03"],
  ["ar-SY", "3 كانون الثاني 1985", "1985-01-03"],
  ["ro-RO", "mar., 1 ian. 1985", "1985-01-01"],
  ["en-GB", "3/5/1985", "1985-05-03"],
])('with a browser that speaks %s, "%s" is %s', (locale, text, day) => {
  // Has to stand before `ownWriting`, which asks for the locale when it is called.
  vi.spyOn(navigator, "languages", "get").mockReturnValue([locale]);
  expect(typedDay(text, ownWriting("ll", 2026))).toBe(day);
});
