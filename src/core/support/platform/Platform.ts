import { BrandConfig } from "../brand/BrandConfig";
import { Log } from "../Log";
import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";
import type { DeviceDescriptor } from "./DeviceDescriptor";
import { nativeShell, PlatformTarget } from "./nativeShell";
import { readUserAgent, type UserAgentFacts } from "./userAgent";

/** Which target was started, what it runs on, and how its requests carry their credentials. */
export class Platform {
  private static readAgent?: UserAgentFacts;

  private static get agent(): UserAgentFacts {
    Platform.readAgent ??= readUserAgent(navigator.userAgent, navigator.maxTouchPoints);
    return Platform.readAgent;
  }

  static initialize(target: PlatformTarget): void {
    nativeShell.target = target;
    Platform.readAgent = undefined;
    Log.info(`Version ${BrandConfig.Version()} on ${Platform.agent.os.text}`);
    if (Platform.isWeb) Log.info(Platform.agent.description || "Unknown platform");
    const title = BrandConfig.Brand();
    if (document.title !== title) document.title = title;
  }

  static get isMobile(): boolean {
    return nativeShell.target === PlatformTarget.Mobile;
  }

  static get isWeb(): boolean {
    return nativeShell.target === PlatformTarget.Web;
  }

  static get device(): PlatformTarget | undefined {
    return nativeShell.target;
  }

  static get isNative(): boolean {
    return nativeShell.isPresent;
  }

  static get notNative(): boolean {
    return !nativeShell.isPresent;
  }

  static get isIOS(): boolean {
    return Platform.agent.os.family === "iOS";
  }

  static get isAndroid(): boolean {
    return Platform.agent.os.family === "Android";
  }

  static get isIPad(): boolean {
    return Platform.agent.product === "iPad";
  }

  static get isTablet(): boolean {
    return nativeShell.isTablet;
  }

  static get isPhone(): boolean {
    return Platform.isMobile && !Platform.isTablet;
  }

  static get isLargeFormat(): boolean {
    return Platform.isTablet || Platform.isWeb;
  }

  /** On iOS the tab bar sits at the bottom, in editions that have one. */
  static get toolbarOnBottom(): boolean {
    return Platform.isIOS && BrandConfig.look.mainEntries === "tabs";
  }

  static get isSafari(): boolean {
    return Platform.agent.name === "Safari";
  }

  static get isChrome(): boolean {
    return Platform.agent.name === "Chrome";
  }

  static get isOldSafari(): boolean {
    const major = Number.parseInt(/[\d.]+/.exec(Platform.agent.os.text)?.[0] ?? "", 10);
    return Platform.isSafari && major <= 10;
  }

  static get asName(): string {
    return Platform.agent.name ?? "Unknown";
  }

  /** The other browsers send the server's cookies. */
  private static get sendsTokens(): boolean {
    return Platform.isMobile || Platform.isSafari || Platform.isChrome;
  }

  /** Whether tokens travel in request headers. */
  static useHeaders(): boolean {
    return Platform.sendsTokens;
  }

  static credentialSetting(): "omit" | "include" {
    return Platform.sendsTokens ? "omit" : "include";
  }

  static getTransport(): "headers" | "cookies" {
    return Platform.sendsTokens ? "headers" : "cookies";
  }

  static deviceDescriptor(): DeviceDescriptor {
    const store = LocalStore.Instance;
    const { name, version, layout, os } = Platform.agent;
    return {
      deviceType: Platform.isMobile && Platform.isNative ? "mobile_native" : (Platform.device ?? ""),
      deviceId: store.invariantGlobalItem(StorageKeys.tokenDeviceId, Platform.generateUuid()),
      appVersion: BrandConfig.Version(),
      brand: BrandConfig.getBrand(),
      platformOsVersion: os.version ?? "unknown",
      platformOsFamily: os.family ?? "unknown",
      // The server takes no registration without a browser.
      browser: name ?? "unknown",
      browserVersion: version,
      browserLayout: layout,
      deviceToken: store.getGlobalItem(StorageKeys.deviceToken),
      recordId: store.getGlobalItem(StorageKeys.pushDeviceId, "new"),
    };
  }

  static generateUuid(): string {
    const digits = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) =>
      byte.toString(16).padStart(2, "0"),
    ).join("");
    return digits.replace(/(.{8})(.{4})(.{4})(.{4})(.{12})/, "$1-$2-$3-$4-$5");
  }

  static screenHeight(): number {
    return window.innerHeight;
  }

  static localPath(path: string): string {
    return BrandConfig.path(`/static/${path}`);
  }
}
