/*
 * Runs the start of the client under fake timers and reads from the log what happened and in which
 * order. The first tests drive startApp through its two ways to the device, a plain page and the
 * native shell, with the load and deviceready events sent by hand. Others check which language a
 * setting leads to, what the log says when a device step throws, and the plain formatters that
 * replace an incomplete Intl. Log.log is shared by all of them, so it is emptied before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { NativeBridge } from "../device/NativeBridge";
import { PushService } from "../device/PushService";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { startApp } from "./AppEntry";
import { DeviceInit } from "./DeviceInit";
import { ensureEnglishFormats } from "./ensureEnglishFormats";
import { LanguageService } from "./LanguageService";

/**
 * Keeps only the lines about the start and cuts the four characters that stand before each
 * message.
 */
const steps = () =>
  Log.log
    .filter((line) => /Starting application|Device |Error message/.test(line))
    .map((line) => line.slice(4));

beforeEach(() => {
  // Both startApp and startDevice put work behind setTimeout; with fake timers a test decides when
  // that work runs.
  vi.useFakeTimers();
  Log.log.length = 0;
});

test("the client is drawn at once in its language, and the device follows when the page has loaded", () => {
  localStorage.setItem(LocalStore.transformKey("locale"), "ja");
  // Any state but "complete" makes startApp wait for the load event instead of a timer.
  vi.spyOn(document, "readyState", "get").mockReturnValue("interactive");
  startApp(() => Platform.initialize("mobile"));
  expect(steps()).toEqual(["Starting application"]);
  // True already before the load event, because startApp sets the language from the stored setting
  // right after drawing.
  expect(LanguageService.isFirstLast()).toBe(true);
  window.dispatchEvent(new Event("load"));
  expect(steps().at(-1)).toBe("Device ready");
  vi.runAllTimers();
  // The first two lines, "Starting application" and "Device ready", were checked above.
  expect(steps().slice(2)).toEqual(["Device initialization start", "Device initialization complete"]);
});

// "zh-Hant-HK" matches the alias for zh-tw, while "zh-Hans-CN" matches none and falls back to its
// first part, "zh". "in_ID" is read as "in-id" and becomes "id". No part of "eo" is spoken, so the
// edition's language is used.
test.each([
  ["zh-TW", "zh-tw"],
  ["zh-Hant-HK", "zh-tw"],
  ["zh-Hans-CN", "zh"],
  ["nb-NO", "no"],
  ["fil-PH", "tl"],
  ["in_ID", "id"],
  ["pt-BR", "pt"],
  ["eo", "en"],
])("a device that speaks %s gets %s", (setting, code) => {
  localStorage.setItem(LocalStore.transformKey("locale"), setting);
  LanguageService.initialize();
  expect(LanguageService.language()).toBe(code);
});

test("in the shell the device waits for the shell's own word", () => {
  vi.stubGlobal("cordova", {});
  startApp(() => Platform.initialize("mobile"));
  vi.runAllTimers();
  // The timers have run awaitShell, but in the shell it only registers for deviceready.
  expect(steps()).toEqual(["Starting application"]);
  document.dispatchEvent(new Event("deviceready"));
  expect(steps().at(-1)).toBe("Device ready");
});

test("a link is handed over while the client still starts", () => {
  startApp(() => {});
  // It can be spied on after the start because the link handler looks the method up at each call.
  const handOver = vi.spyOn(PushService.Instance, "handleOpenUrl").mockReturnValue(true);
  window.handleOpenURL!("carvoni://action/o1/welcome");
  expect(handOver).toHaveBeenCalledWith("carvoni://action/o1/welcome");
});

// The label is that of the last step that returned: "start" when none did, "DeviceNotifications"
// when the language, which comes right after it, throws.
test.each([
  { fails: "the first step", service: NativeBridge, step: "configureStatusBar", label: "start" },
  { fails: "the language", service: LanguageService, step: "initialize", label: "DeviceNotifications" },
])("when $fails fails, the log names the last step that worked", ({ service, step, label }) => {
  vi.spyOn(service as unknown as Record<string, () => void>, step).mockImplementation(() => {
    throw new Error("no such plugin");
  });
  const language = vi.spyOn(LanguageService, "initialize");
  DeviceInit.init();
  expect(steps()).toEqual([
    "Device initialization start",
    `Device init failure on ${label}`,
    "Error message: no such plugin",
  ]);
  // The first failure ends the run, so the language is never reached in the first case and is
  // called once, to throw, in the second.
  expect(language).toHaveBeenCalledTimes(label === "start" ? 0 : 1);
});

test("a web view without English gets plain formatters, and keeps its plural rules", () => {
  // The members of Intl are not enumerable, so a plain copy would miss them; their descriptors are
  // kept instead.
  const own = { ...Object.getOwnPropertyDescriptors(Intl) };
  const { PluralRules, NumberFormat } = Intl;
  try {
    ensureEnglishFormats();
    expect(Intl.NumberFormat).toBe(NumberFormat);
    // One formatter without English is enough to have both number and date formats replaced.
    vi.spyOn(Intl.DateTimeFormat, "supportedLocalesOf").mockReturnValue([]);
    ensureEnglishFormats();
    expect(Intl.PluralRules).toBe(PluralRules);
    expect(new Intl.NumberFormat("en", { maximumFractionDigits: 2 }).format(12345.678)).toBe("12,345.68");
    expect(new Intl.NumberFormat("en", { style: "percent" }).format(0.42)).toBe("42%");
    const day = new Date(2019, 1, 10, 15, 5);
    expect(new Intl.DateTimeFormat("en").format(day)).toBe("2/10/2019");
    // An hour alone still brings its minutes: "MMM D" and "h:mm A" are joined by a comma.
    expect(
      new Intl.DateTimeFormat("en", { month: "short", day: "numeric", hour: "numeric" }).format(day),
    ).toBe("Feb 10, 3:05 PM");
  } finally {
    // The replacements are written onto the global Intl, and later tests would go on using them.
    Object.defineProperties(Intl, own);
  }
});
