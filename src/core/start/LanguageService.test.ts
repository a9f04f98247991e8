/*
 * Checks how the stored setting, the device's answer and the edition's default together decide the
 * language, and that dates and picker headers follow it. The helper stubs a shell with a device
 * language, starts the service and waits for the event that announces the result. Since the
 * service stores what it resolved, each test begins with an empty store.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { dayjs } from "../support/dates/dates";
import { LanguageDateFormats } from "../support/dates/LanguageDateFormats";
import { EventBus } from "../support/events/EventBus";
import { Platform } from "../support/platform/Platform";
import { LanguageService } from "./LanguageService";
import { LocalizedPickerDateUtils } from "./LocalizedPickerDateUtils";

/** Starts the language on a device that prefers `ofDevice`, and waits until it is announced. */
async function resolve(ofDevice?: string): Promise<string> {
  // Makes the platform native; otherwise the service would not ask the device at all.
  vi.stubGlobal("cordova", {});
  vi.stubGlobal("navigator", {
    userAgent: "",
    globalization: {
      getPreferredLanguage: (success: (answer: object) => void, failure: () => void) =>
        ofDevice ? success({ value: ofDevice }) : failure(),
    },
  });
  // Subscribes before the service starts, so that the announcement can't be missed, and hears only
  // the first one.
  const announced = new Promise<string>((done) => {
    const listener = EventBus.subscribe((_name, code) => {
      EventBus.unsubscribe(listener);
      done(code);
    }, EventBus.SystemLanguage);
  });
  LanguageService.initialize();
  return announced;
}

beforeEach(() => {
  // A language stored by the case before would count as a setting and win over the device.
  localStorage.clear();
  Platform.initialize("mobile");
});

// A setting wins over the device: "pt_BR" gives "pt" although the device says "fr". In
// "zh-Hans-HK" the script outweighs the place, so it is "zh", not "zh-tw". An unknown language or
// a failed answer ends at "en".
test.each([
  { setting: "", device: "pt-BR", language: "pt" },
  { setting: "", device: "zh-tw", language: "zh-tw" },
  { setting: "", device: "zh-Hans-HK", language: "zh" },
  { setting: "", device: "xx-YY", language: "en" },
  { setting: "", device: undefined, language: "en" },
  { setting: "de", device: "fr", language: "de" },
  { setting: "pt_BR", device: "fr", language: "pt" },
])("setting '$setting' on a device in $device speaks $language", async ({ setting, device, language }) => {
  if (setting) await LanguageService.save(setting);
  // The first texts don't wait for the device's answer.
  expect(LanguageService.currentLanguage()).toBe(setting ? language : "en");
  expect(await resolve(device)).toBe(language);
  // Also without a setting before, the resolved language is now the stored one.
  expect([LanguageService.language(), LanguageService.getSetting()]).toEqual([language, language]);
});

test("the screens are told once the names of months are there", async () => {
  await resolve("de-DE");
  expect(dayjs("2019-12-01").format("MMMM")).toBe("Dezember");
});

test.each([
  ["ja", "12月 1日 (日)", "2019年12月"],
  ["de", "So. 1. Dez.", "Dez. 2019"],
  ["en", "Sun 1 Dec", "Dec 2019"],
])("dates in %s", async (language, weekday, monthTitle) => {
  await resolve(language);
  const day = dayjs("2019-12-01");
  expect(day.format(LanguageDateFormats.formatForLang("weekday"))).toBe(weekday);
  expect(LanguageDateFormats.formatForLang("toString")).toBe("ll");

  const picker = new LocalizedPickerDateUtils({ locale: language });
  expect(picker.format(day, "normalDateWithWeekday")).toBe(weekday);
  // Month and year joined by one space is the very pattern that the picker replaces by the
  // language's month title.
  expect(picker.formatByString(day, `${picker.formats.month} ${picker.formats.year}`)).toBe(monthTitle);
});
