/*
 * Runs `NativeBridge` and `NativeSelector` in a plain browser, in a shell without plugins and in a
 * shell with a few stubbed ones. `open` sets the user agent and the shell and then starts
 * `Platform` again, so a test calls it before the operations that depend on the platform. Plugins
 * are stubbed as globals or as members of `cordova`, where the bridge looks them up at the time of
 * each call.
 */
import { afterEach, expect, test, vi } from "vitest";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { NativeBridge } from "./NativeBridge";
import { NativeSelector } from "./NativeSelector";

const iPhone = "Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148";
const android =
  "Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 Chrome/120.0 Mobile Safari/537.36";

/**
 * Without `shell`, a `cordova` stubbed earlier in the same test stays in place. Tests that need
 * both cases therefore go from the browser to the shell, as the loop below does with undefined
 * before {}.
 */
function open(userAgent: string, shell?: object) {
  if (shell) vi.stubGlobal("cordova", shell);
  vi.spyOn(navigator, "userAgent", "get").mockReturnValue(userAgent);
  Platform.initialize("mobile");
}

afterEach(() => {
  // The handle is static and would outlive its test. A later `closeBrowser` or
  // `registerBrowserCallback` would then act on the old window.
  NativeBridge.browserHandle = undefined;
});

test("outside the shell, and in a shell without plugins, every operation is harmless", async () => {
  // `navigateTo` finds no navigator plugin here and ends in `window.open`.
  vi.stubGlobal("open", vi.fn());
  vi.stubGlobal("alert", vi.fn());
  // `copyToClipboard` falls back to this command where the page has no `navigator.clipboard`.
  document.execCommand = vi.fn();
  for (const shell of [undefined, {}]) {
    for (const agent of [iPhone, android]) {
      open(agent, shell);
      NativeBridge.configureStatusBar();
      NativeBridge.configureOrientation();
      NativeBridge.fixWebView();
      NativeBridge.setStatusBarColor("#fff", true);
      NativeBridge.deferredTransition();
      NativeBridge.nativeTransition();
      NativeBridge.registerBrowserCallback(() => {});
      NativeBridge.closeBrowser();
      NativeBridge.navigateTo(1, 2, "Main Street");
      NativeBridge.socialShare({ message: "hi" }, "Share");
      NativeBridge.copyToClipboard("text");
      NativeBridge.textToSpeach({ text: "hi" });
      NativeBridge.displayPhoto("a.png");
      NativeBridge.insomnia(true);
      NativeBridge.enableProximity(true);
      NativeBridge.setAudioOutput(true);
      NativeBridge.vibrateHaptic();
      NativeBridge.scanBarcode(() => {});
      NativeBridge.openFile("a.pdf");
      NativeBridge.openFileDialog("a.pdf");
      NativeBridge.addToCalendar({ title: "Run", start: new Date(), end: new Date() });
      NativeBridge.startHealthyIoTest("order");
      await NativeBridge.openVideoRoom("room", "token");
      // The one operation here that reports a missing plugin by rejecting, so its callers need a
      // `catch`.
      await expect(NativeBridge.getLocale()).rejects.toEqual({ success: false });
      expect(NativeBridge.connectionStatus()).toBe("unknown");
    }
  }
});

test("a link opens a new tab in a browser, and the system's browser in the shell", () => {
  const tab = vi.fn();
  const plugin = vi.fn((_url: string, target: string) => ({ target, close: vi.fn() }));
  vi.stubGlobal("open", tab);
  open(iPhone);
  // As people write it.
  NativeBridge.openUrl("a.example ");
  expect(tab).toHaveBeenCalledWith("https://a.example", "_blank", "noopener");
  // The colon before a port must not be taken for the end of a scheme.
  NativeBridge.openUrl("a.example:8080/x");
  expect(tab).toHaveBeenCalledWith("https://a.example:8080/x", "_blank", "noopener");

  open(iPhone, { InAppBrowser: { open: plugin } });
  NativeBridge.openUrl("https://a.example");
  expect(plugin).toHaveBeenLastCalledWith("https://a.example", "_system");
  // The system's browser is out of the app's hands, so no handle is kept for `closeBrowser`.
  expect(NativeBridge.browserHandle).toBeUndefined();
  NativeBridge.openUrl("https://a.example", false, false);
  expect(plugin.mock.lastCall).toEqual([
    "https://a.example",
    "_blank",
    "location=no,enableViewportScale=yes,toolbar=no,transitionstyle=coververtical",
  ]);
  expect(NativeBridge.browserHandle).toBeDefined();
});

// White goes to the iPhone's bar unchanged, while `darken` with 0.5 turns it into #d5d5d5 for
// Android.
test.each([
  [iPhone, "#ffffff"],
  [android, "#d5d5d5"],
])("the status bar takes the org's colour, on Android a shade darker", (agent, color) => {
  const StatusBar = {
    styleDefault: vi.fn(),
    styleLightContent: vi.fn(),
    backgroundColorByHexString: vi.fn(),
  };
  vi.stubGlobal("StatusBar", StatusBar);
  open(agent, {});
  NativeBridge.setStatusBarColor("#ffffff", true);
  expect(StatusBar.backgroundColorByHexString).toHaveBeenCalledWith(color);
  expect(StatusBar.styleDefault).toHaveBeenCalled();
});

test("a video room opens once camera and microphone are allowed", async () => {
  const room = {
    // Answering false first sends the code on to `requestPermissions`, whose answer then decides.
    hasRequiredPermissions: (answer: (granted: boolean) => void) => answer(false),
    requestPermissions: vi.fn((answer: (granted: boolean) => void) => answer(true)),
    openRoom: vi.fn(),
  };
  vi.stubGlobal("twiliovideo", room);
  vi.stubGlobal("alert", vi.fn());
  open(iPhone, {});
  await NativeBridge.openVideoRoom("standup", "token");
  expect(room.openRoom).toHaveBeenCalledWith("token", "standup", NativeBridge.videoStatusCallback, {});

  // Forgets the call from the first half, which would otherwise fail the check that no room was
  // opened.
  room.openRoom.mockClear();
  room.requestPermissions.mockImplementation((answer) => answer(false));
  await NativeBridge.openVideoRoom("standup", "token");
  expect(room.openRoom).not.toHaveBeenCalled();
  expect(alert).toHaveBeenCalledWith("Please allow video and microphone for this app in Settings");
});

test("the simulated store approves an order after 3 seconds", () => {
  vi.useFakeTimers();
  open(iPhone);
  const approved = vi.fn((order) => order.finish());
  const log = vi.spyOn(console, "log");
  // Each read of `AppStore` in a local browser makes a new simulated store. `when` and `order`
  // have to reach the same one, so it is kept in a variable.
  const store = NativeBridge.AppStore;
  store.when("topup").approved(approved);
  store.order("topup");
  vi.advanceTimersByTime(2999);
  expect(approved).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(log).toHaveBeenLastCalledWith("mock finish");
});

test("the wheel picker says why it can't open", () => {
  const pick = vi.fn();
  open(iPhone);
  // Neither failure reaches the callbacks. It shows only in the log, where "(e)" marks an error.
  NativeSelector.show({ items: [] }, pick, pick);
  expect(Log.log.at(-1)).toBe("(e) Not native");
  open(iPhone, {});
  NativeSelector.show({ items: [] }, pick, pick);
  expect(Log.log.at(-1)).toBe("(e) No selector component avialable");
  expect(pick).not.toHaveBeenCalled();
});

test("an address that would run as a script is not followed", () => {
  const location = { href: "https://here.example/" };
  // A plain object takes the assignment to `href` without leaving the test's page.
  vi.stubGlobal("location", location);
  // Browsers skip a leading space and drop line breaks inside an address, so this one would still
  // run as a script.
  NativeBridge.replaceUrl(" java\nscript:alert(1)");
  expect(location.href).toBe("https://here.example/");
  NativeBridge.replaceUrl("https://there.example/");
  expect(location.href).toBe("https://there.example/");
});
