/*
 * Gives the app one static method for each thing it wants from the device, and picks the way to do
 * it at the time of the call. Plugins are looked up afresh through `shellPlugins`,
 * `cordovaPlugins` or `navigatorPlugins`, so a plugin that appears late is found by the next call.
 * Where one is missing, the method takes a browser's way, reports a failure or does nothing. Two
 * fields outlast a call: the window of the in-app browser, which `openUrl` sets and `closeBrowser`
 * clears, and the colour of the status bar, which is kept until there is a bar to paint.
 */
import { say } from "../../locales/say";
import { Keyboard } from "../start/Keyboard";
import { type Color, darken, parseColor, toHex } from "../support/brand/colors";
import { Log } from "../support/Log";
import { isLocalPlatform } from "../support/platform/isLocalPlatform";
import { Platform } from "../support/platform/Platform";
import { settings } from "../support/platform/settings";
import { withScheme } from "../support/texts/withScheme";
import {
  type ActionSheetPlugin,
  cordovaPlugins,
  type FileOpenFailure,
  type InAppBrowserWindow,
  navigatorPlugins,
  shellPlugins,
} from "./plugins";
import { SimulatedAppStore } from "./SimulatedAppStore";
import { keepScreenAwake } from "./wakeLock";

type Handler<T = unknown> = (value: T) => void;

const ignore = () => {};
/**
 * In milliseconds, 21,600,000 in all. Added to the current time, it gives the moment when a test
 * order expires.
 */
const sixHours = 6 * 60 * 60 * 1000;

/**
 * `lock` may return a promise or nothing, and may be missing altogether. `Promise.resolve` makes a
 * promise of each case, so a refused lock ends in the log and not as an unhandled rejection.
 */
function lockOrientation(orientation: string): void {
  if (Platform.notNative) return;
  const screenOrientation = screen.orientation as ScreenOrientation & {
    lock?(to: string): Promise<void> | void;
  };
  Promise.resolve(screenOrientation?.lock?.(orientation)).catch((failure) =>
    Log.error(`Orientation ${orientation}: ${failure}`),
  );
}

/**
 * Tells the person that a file did not open. `openFile` uses it unless the caller brings a handler
 * of its own.
 */
function reportUnopened({ status, message }: FileOpenFailure): void {
  alert(say("file.not-opened", "Error {status} {message}", { status, message }));
}

/** Every call into the native shell's plugins. Outside the shell each does what a browser can, or nothing. */
export class NativeBridge {
  /**
   * Set only by `openUrl` with `system` false. It stays set when the person closes the window, so
   * a handle is no proof that the window is still open.
   */
  static browserHandle?: InAppBrowserWindow;
  /** Screens give the bar its colour, which may be before the shell has one. */
  private static barColor?: { background?: Color; dark: boolean };

  /**
   * The reporting module is imported only when a DSN is set. If it can't be loaded, the app goes
   * on without it and the log says so.
   */
  static configureSentry(): void {
    const dsn = settings.SENTRY_DSN;
    if (!dsn) return;
    import("./errorReports").then(
      ({ reportErrors }) => reportErrors(dsn),
      (failure) => Log.error(`Error reporting is not available: ${failure}`),
    );
  }

  static configureStatusBar(): void {
    // Puts the page below the bar instead of under it, then paints the colour that a screen may
    // have chosen before the plugin was there.
    shellPlugins().StatusBar?.overlaysWebView(false);
    NativeBridge.paintStatusBar();
  }

  static configureOrientation(): void {
    // Only phones are held upright at the start. `setOrientation` makes no such distinction and
    // locks a tablet too.
    if (!NativeBridge.isTablet) lockOrientation("portrait");
  }

  static setOrientation(orientation: string): void {
    lockOrientation(orientation);
  }

  static get isTablet(): boolean {
    return Platform.isTablet;
  }

  /** Makes the web view take its proper size again after something covered it. */
  static fixWebView(): void {
    const { StatusBar, AndroidFullScreen } = shellPlugins();
    if (Platform.isIOS) {
      // The order matters: ending with false leaves the bar outside the page, as
      // `configureStatusBar` set it, while the reverse would leave it lying over the page.
      StatusBar?.overlaysWebView(true);
      StatusBar?.overlaysWebView(false);
    } else if (Platform.isAndroid) {
      AndroidFullScreen?.showSystemUI(
        () => Log.debug("system ui = false"),
        () => Log.debug("system ui = true"),
      );
    }
  }

  static setStatusBarColor(color: string, dark = false): void {
    // Kept even when there is no bar yet, so that `configureStatusBar` can paint it later.
    NativeBridge.barColor = { background: parseColor(color), dark };
    NativeBridge.paintStatusBar();
  }

  private static paintStatusBar(): void {
    const { StatusBar } = shellPlugins();
    // Before any screen has set a colour both values are undefined, which gives light text and
    // leaves the background alone.
    const { background, dark } = NativeBridge.barColor ?? {};
    if (!StatusBar) return;
    // `dark` speaks of the text: the default style has dark letters and suits a light background
    // such as #ffffff.
    if (dark) StatusBar.styleDefault();
    else StatusBar.styleLightContent();
    if (background) {
      // Android gets a darker shade than the one asked for, for example #d5d5d5 for #ffffff.
      StatusBar.backgroundColorByHexString(toHex(Platform.isAndroid ? darken(background, 0.5) : background));
    }
  }

  static deferredTransition(direction = "right"): void {
    if (!Platform.isIOS || !Platform.isPhone || Platform.notNative) return;
    Keyboard.closeKeyboard();
    // The timer lets the caller finish first, so the slide begins after whatever the caller
    // changes right after this call.
    setTimeout(() => NativeBridge.nativeTransition(direction));
  }

  static pathTransition(path: string, history: { push(path: string): void }, direction = "right"): void {
    // The path is pushed on every platform, and only the slide depends on a phone with iOS in the
    // shell. The keyboard closes before the change of page, and the slide starts in a later task.
    const slides = Platform.isIOS && Platform.isPhone && Platform.isNative;
    if (slides) Keyboard.closeKeyboard();
    history.push(path);
    if (slides) setTimeout(() => NativeBridge.nativeTransition(direction));
  }

  static nativeTransition(direction = "right"): void {
    shellPlugins().plugins?.nativepagetransitions?.slide({
      direction,
      duration: 300,
      fixedPixelsTop: 0,
      fixedPixelsBottom: 0,
    });
  }

  /** In a browser, and in the shell by default, the page opens outside the client. */
  static openUrl(address: string, system = true, toolbar = true): void {
    const url = withScheme(address.trim());
    const { InAppBrowser } = cordovaPlugins();
    if (Platform.notNative || !InAppBrowser) {
      // Mail and phone programs open beside the page; a new tab would stay empty.
      window.open(url, /^(mailto|tel|sms):/i.test(url) ? "_self" : "_blank", "noopener");
    } else if (system) {
      InAppBrowser.open(url, "_system");
    } else {
      const options = `location=no,enableViewportScale=yes,toolbar=${toolbar ? "yes" : "no"},transitionstyle=coververtical`;
      // Only this branch keeps the window, because the app can follow and close only a page that
      // it shows itself. `registerBrowserCallback` has to come after it.
      NativeBridge.browserHandle = InAppBrowser.open(url, "_blank", options);
    }
  }

  /** Follows the pages of the in-app browser until it is closed, which it is at once where there is none. */
  static registerBrowserCallback(handler: Handler<{ url: string }>, closed: () => void = ignore): void {
    // Without a window, `closed` runs before this method returns, so the caller's own state must
    // be ready by then.
    const browser = NativeBridge.browserHandle;
    if (!browser) closed();
    browser?.addEventListener("loadstart", handler);
    browser?.addEventListener("exit", closed);
  }

  static closeBrowser(): void {
    try {
      NativeBridge.browserHandle?.close();
    } catch {
      // The person has closed it already.
    }
    // Cleared even when closing failed. The next `registerBrowserCallback` then reports the
    // browser as closed instead of listening to a dead window.
    NativeBridge.browserHandle = undefined;
  }

  /**
   * Leaves the current page for the address, which is used as it stands, without adding a scheme.
   * A script address is ignored silently, also with spaces or line breaks between its letters, as
   * in "java\nscript:alert(1)".
   */
  static replaceUrl(url: string): void {
    // Such an address would run its text as a script of this page.
    if (/^[\s\p{Cc}]*j\s*a\s*v\s*a\s*s\s*c\s*r\s*i\s*p\s*t\s*:/iu.test(url)) return;
    window.location.href = url;
  }

  /** Outside the shell, the mail program opens with the address alone. */
  static sendEmail(to: string, subject?: string, body?: string, cc?: string): void {
    const composer = cordovaPlugins().plugins?.email;
    if (composer) composer.open({ to, cc, subject, body });
    else NativeBridge.openUrl(`mailto:${to}`);
  }

  /**
   * The coordinates matter only for the map page on iOS. The plugin and the Google page search by
   * the address alone, so it must not be left empty. `URLSearchParams` escapes it: "Main Street"
   * becomes "Main+Street".
   */
  static navigateTo(latitude: number, longitude: number, address: string): void {
    const { launchnavigator } = shellPlugins();
    if (launchnavigator) {
      launchnavigator.navigate(address);
    } else if (Platform.isIOS) {
      const query = new URLSearchParams({ daddr: address, ll: `${latitude},${longitude}`, q: "Location" });
      NativeBridge.openUrl(`https://maps.apple.com/?${query}`);
    } else {
      NativeBridge.openUrl(
        `https://www.google.com/maps/search/?${new URLSearchParams({ api: "1", query: address })}`,
      );
    }
  }

  /**
   * True does not promise that every content can be shared: in a browser, `socialShare` still
   * turns away a "file:" address and calls `failure`.
   */
  static canShare(): boolean {
    return Boolean(shellPlugins().plugins?.socialsharing) || "share" in navigator;
  }

  static socialShare(
    options: { subject?: string; message?: string; files?: string[] },
    _label?: string,
    success: Handler = ignore,
    failure: Handler = ignore,
  ): void {
    const sharing = shellPlugins().plugins?.socialsharing;
    // The plugin gets all files, a browser only the first one, as an address. Without files `url`
    // is undefined, and the text is shared alone.
    const { subject, message, files: [url] = [] } = options;
    // A browser can't read the files of the device, but it can pass on an address.
    const canShare = "share" in navigator && !url?.startsWith("file:");
    if (sharing) sharing.shareWithOptions(options, success, failure);
    else if (canShare) navigator.share({ title: subject, text: message, url }).then(success, failure);
    else failure("There is nothing to share with");
  }

  static copyToClipboard(text: string): void {
    const clipboard = cordovaPlugins().plugins?.clipboard;
    if (clipboard) clipboard.copy(text);
    else NativeBridge.webCopyToClipboard(text);
  }

  static webCopyToClipboard(text: string): void {
    if (navigator.clipboard) {
      // The copy finishes after this method has returned, and its outcome goes only to the log.
      navigator.clipboard.writeText(text).then(
        () => Log.debug("Async: Copying to clipboard was successful!"),
        (failure) => Log.error(["Async: Could not copy text: ", failure]),
      );
      return;
    }
    // Pages without https have no clipboard of their own.
    const field = document.createElement("textarea");
    field.value = text;
    // The copy command takes the current selection, so the field must be in the page and selected
    // before it runs. It is removed straight afterwards.
    document.body.appendChild(field);
    field.select();
    document.execCommand("copy");
    field.remove();
  }

  static textToSpeach(options: { text: string }, success?: Handler, error?: Handler): void {
    // Without the plugin nothing is spoken and neither callback is called, so a caller must not
    // wait for one.
    shellPlugins().TTS?.speak({ ...options, rate: Platform.isIOS ? 0.7 : 2 }, success, error);
  }

  static displayPhoto(url: string): void {
    const hasButtons = Platform.isAndroid;
    shellPlugins().PhotoViewer?.show(url, "", { share: hasButtons, closeButton: hasButtons });
  }

  /** Keeps the screen awake, or lets it sleep again. */
  static insomnia(on: boolean): void {
    const insomnia = shellPlugins().plugins?.insomnia;
    if (!insomnia) keepScreenAwake(on);
    else if (on) insomnia.keepAwake();
    else insomnia.allowSleepAgain();
  }

  static enableProximity(on: boolean): void {
    const { proximity } = navigatorPlugins();
    if (on) proximity?.enableSensor();
    else proximity?.disableSensor();
  }

  static setAudioOutput(speaker: boolean): void {
    const { AudioToggle } = shellPlugins();
    // The modes are constants of the plugin itself. When it is missing, `?.` skips the argument
    // too, so they are not read from undefined.
    AudioToggle?.setAudioMode(speaker ? AudioToggle.SPEAKER : AudioToggle.EARPIECE);
  }

  static vibrateHaptic(): void {
    // The iOS shell uses the plugin or stays still. Elsewhere the device vibrates for 20
    // milliseconds, if the browser has `vibrate` at all.
    if (Platform.isNative && Platform.isIOS) shellPlugins().TapticEngine?.impact({ style: "medium" });
    else navigator.vibrate?.(20);
  }

  static connectionStatus(): string {
    const { connection } = navigatorPlugins();
    // The measured quality, such as "4g", goes before the kind of connection, such as "wifi".
    // Browsers that tell neither give "unknown".
    return connection?.effectiveType || connection?.type || "unknown";
  }

  /** What the system's own bars take of the screen, in pixels. */
  static getSoftNavigationHeight(): number {
    // A screen 800 high with a window of 740 gives 60. In a desktop browser the window's own frame
    // and toolbars count too.
    return screen.height - window.innerHeight;
  }

  static scanBarcode(success: Handler, error?: Handler): void {
    // Without the scanner nothing happens, and neither `success` nor `error` is called.
    cordovaPlugins().plugins?.barcodeScanner?.scan(success, error, {
      preferFrontCamera: true,
      showFlipCameraButton: true,
      showTorchButton: true,
      torchOn: true,
      prompt: say("barcode.prompt", "Place a barcode inside the scan area"),
    });
  }

  static openFile(path: string, type?: string, error: Handler<FileOpenFailure> = reportUnopened): void {
    // On Android the person picks the program for the file; elsewhere the file is opened directly.
    // Without a type it goes out as "application/octet-stream", and without the plugin `error` is
    // not called either.
    if (Platform.isAndroid) {
      NativeBridge.openWith(path, type, error);
    } else {
      const opener = cordovaPlugins().plugins?.fileOpener2;
      opener?.open(path, type || "application/octet-stream", { error, success: ignore });
    }
  }

  static openFileDialog(path: string, type?: string): void {
    if (Platform.notNative) return;
    Log.info(`Open file dialog with ${path}`);
    NativeBridge.openWith(path, type, reportUnopened);
  }

  private static openWith(path: string, type: string | undefined, error: Handler<FileOpenFailure>): void {
    const opener = cordovaPlugins().plugins?.fileOpener2;
    opener?.showOpenWithDialog(path, type || "application/octet-stream", { error, success: ignore });
  }

  static addToCalendar(event: {
    title: string;
    location?: string;
    body?: string;
    start: Date;
    end: Date;
  }): void {
    // The plugin takes its arguments by position, so a missing place or text is passed as an empty
    // string.
    const { title, location = "", body = "", start, end } = event;
    const calendar = shellPlugins().plugins?.calendar;
    calendar?.createEventInteractively(title, location, body, start, end, ignore, (failure) =>
      Log.error(`Calendar: ${failure}`),
    );
  }

  /** The shell's own menu of actions. */
  static getActionSheet(): ActionSheetPlugin | undefined {
    return shellPlugins().plugins?.actionsheet;
  }

  /** The language that the device prefers. */
  static getLocale(): Promise<{ success: true; language: string }> {
    return new Promise((resolve, reject) => {
      const globalization = Platform.isNative ? navigatorPlugins().globalization : undefined;
      if (!globalization) {
        Log.info("No globalization object");
        // The value is a plain object and not an `Error`. Callers have to catch it, since a
        // browser always ends up here.
        reject({ success: false });
        return;
      }
      globalization.getPreferredLanguage(
        ({ value }) => resolve({ success: true, language: value }),
        () => {
          Log.error("Unable to load local language");
          reject({ success: false, language: undefined });
        },
      );
    });
  }

  /** The badge is `PushService`'s to set. */
  static setBadgeCount(_count: number): void {}

  static startHealthyIoTest(order: string, callback?: Handler): void {
    const { HealthyIo } = shellPlugins();
    // `callback` is not called when the library is missing; only the log tells.
    if (!HealthyIo) {
      Log.info("HealthyIo library is not available");
      return;
    }
    Log.info(`HealthyIo test for order ${order}`);
    HealthyIo.startTest({ order, expires: Date.now() + sixHours }, callback);
  }

  /**
   * Asks for camera and microphone if need be, then opens the room. The promise also resolves when
   * the plugin is missing, the person refuses or the plugin fails, so its end does not mean that a
   * room is open.
   */
  static async openVideoRoom(room: string, token: string): Promise<void> {
    const video = shellPlugins().twiliovideo;
    if (!video) return;
    // The plugin takes the token first and the room second, the reverse of this method's
    // parameters.
    const open = () => video.openRoom(token, room, NativeBridge.videoStatusCallback, {});
    try {
      Log.info("Video: checking permissions");
      // Wrapping the callbacks in a promise brings an error of the plugin to the `catch` below.
      const isGranted = await new Promise<boolean>((resolve, reject) =>
        video.hasRequiredPermissions(resolve, reject),
      );
      Log.info(`Video: permission setting = ${isGranted}`);
      if (isGranted) {
        Log.info("Video: opening room");
        open();
        return;
      }
      const isAllowed = await new Promise<boolean>((resolve, reject) =>
        video.requestPermissions(resolve, reject),
      );
      // After a refusal only the system's settings help, so the person is told instead of being
      // left without a room or a reason.
      if (!isAllowed) {
        alert(say("video.not-allowed", "Please allow video and microphone for this app in Settings"));
        return;
      }
      Log.info(`Video: requesting permissions = ${isAllowed}`);
      open();
    } catch (failure) {
      Log.info(`Video: error opening room ${failure}`);
    }
  }

  /**
   * Handed to the plugin as a bare function, so it must not rely on `this`.
   */
  static videoStatusCallback(status: string): void {
    Log.info(`Video: ${status}`);
  }

  // biome-ignore lint/suspicious/noExplicitAny: the calls describe the voice object that they use
  static get TwilioApi(): any {
    return shellPlugins().Twilio?.TwilioVoiceClient;
  }

  /** Missing in the web build, and wherever nobody would take the money. */
  // biome-ignore lint/suspicious/noExplicitAny: the purchases describe the store that they use
  static get AppStore(): any {
    // The simulated store needs all three: a browser, the mobile build and a local platform. Each
    // read makes a new one, so a caller has to keep the store between `when` and `order`, or the
    // order finds no handler.
    const isSimulated = Platform.notNative && Platform.isMobile && isLocalPlatform();
    return shellPlugins().store ?? (isSimulated ? new SimulatedAppStore() : undefined);
  }

  static toHex = toHex;
}
