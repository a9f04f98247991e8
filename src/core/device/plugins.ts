/**
 * The global objects through which the native shell's plugins are called, as far as the client uses them. Each may
 * be missing: in a browser, and in a shell built without it.
 */

type Callback<T = unknown> = (value: T) => void;

export interface PushPlugin {
  on(event: string, handler: Callback<never>): void;
  setApplicationIconBadgeNumber(success: () => void, failure: Callback<Error>, count: number): void;
  finish(success: () => void, failure: Callback<Error>, id?: string): void;
}

export interface InAppBrowserWindow {
  addEventListener(event: "loadstart", handler: Callback<{ url: string }>): void;
  addEventListener(event: "exit", handler: () => void): void;
  close(): void;
}

interface FileOpener {
  open(
    path: string,
    type: string,
    callbacks: { error: Callback<FileOpenFailure>; success: () => void },
  ): void;
  showOpenWithDialog: FileOpener["open"];
}

export interface FileOpenFailure {
  status: string | number;
  message: string;
}

export interface ActionSheetPlugin {
  show(options: object, callback: Callback<number>): void;
}

interface VideoRoomPlugin {
  hasRequiredPermissions(success: Callback<boolean>, failure: Callback): void;
  requestPermissions(success: Callback<boolean>, failure: Callback): void;
  openRoom(token: string, room: string, status: Callback<string>, options: object): void;
}

interface ShellPlugins {
  StatusBar?: {
    overlaysWebView(on: boolean): void;
    styleLightContent(): void;
    styleDefault(): void;
    backgroundColorByHexString(color: string): void;
  };
  AndroidFullScreen?: { showSystemUI(success: () => void, failure: () => void): void };
  Keyboard?: {
    hideFormAccessoryBar?(hide: boolean): void;
    shrinkView?(on: boolean): void;
    setResizeMode?(mode: string): void;
    show?(): void;
    hide?(): void;
  };
  PhotoViewer?: { show(url: string, title: string, options: { share: boolean; closeButton: boolean }): void };
  TTS?: { speak(options: { text: string; rate: number }, success?: Callback, failure?: Callback): void };
  AudioToggle?: { SPEAKER: string; EARPIECE: string; setAudioMode(mode: string): void };
  TapticEngine?: { impact(options: { style: string }): void };
  SelectorCordovaPlugin?: { showSelector(options: object, success?: Callback, failure?: Callback): void };
  PushNotification?: { init(options: object): PushPlugin };
  HealthyIo?: { startTest(order: { order: string; expires: number }, callback?: Callback): void };
  launchnavigator?: { navigate(destination: string | [number, number]): void };
  twiliovideo?: VideoRoomPlugin;
  Twilio?: { TwilioVoiceClient?: unknown };
  store?: unknown;
  plugins?: {
    nativepagetransitions?: { slide(options: object): void };
    socialsharing?: { shareWithOptions(options: object, success: Callback, failure: Callback): void };
    actionsheet?: ActionSheetPlugin;
    insomnia?: { keepAwake(): void; allowSleepAgain(): void };
    calendar?: {
      createEventInteractively(
        title: string,
        location: string,
        notes: string,
        start: Date,
        end: Date,
        success: Callback,
        failure: Callback,
      ): void;
    };
    NativeAudio?: {
      preloadSimple(id: string, file: string, success: Callback, failure: Callback): void;
      preloadComplex(
        id: string,
        file: string,
        volume: number,
        voices: number,
        delay: number,
        success: Callback,
        failure: Callback,
      ): void;
      play(id: string, success: Callback, failure: Callback): void;
    };
  };
}

interface CordovaPlugins {
  InAppBrowser?: { open(url: string, target: string, options?: string): InAppBrowserWindow };
  plugins?: {
    email?: {
      open(message: { to: string; cc?: string; subject?: string; body?: string }): void;
    };
    clipboard?: { copy(text: string): void };
    fileOpener2?: FileOpener;
    barcodeScanner?: { scan(success: Callback, failure: Callback | undefined, options: object): void };
  };
}

/** What the device's address book hands over, as far as the client reads it. */
export interface DeviceContact {
  name?: { formatted?: string } | null;
  phoneNumbers?: { type?: string; value?: string }[] | null;
}

interface NavigatorPlugins {
  contacts?: { pickContact(success: Callback<DeviceContact>, failure: Callback): void };
  proximity?: { enableSensor(): void; disableSensor(): void };
  connection?: { effectiveType?: string; type?: string };
  globalization?: {
    getPreferredLanguage(success: Callback<{ value: string }>, failure: Callback): void;
  };
}

/** Plugins that the shell places on the window. Empty in a browser, where those names may mean something else. */
export function shellPlugins(): ShellPlugins {
  return window.cordova ? (window as ShellPlugins) : {};
}

export function cordovaPlugins(): CordovaPlugins {
  return (window.cordova ?? {}) as CordovaPlugins;
}

export function navigatorPlugins(): NavigatorPlugins {
  return navigator as NavigatorPlugins;
}
