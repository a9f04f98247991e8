import { DomUtils } from "../platform/DomUtils";
import { nativeShell, PlatformTarget } from "../platform/nativeShell";
import { settings } from "../platform/settings";
import { LocalStore } from "../storage/LocalStore";
import { StorageKeys } from "../storage/StorageKeys";
import { BrandFeature } from "./BrandFeature";
import { appId, type Edition, editions, lookOf } from "./editions";

const pressona = "pressona";
const dravik = "dravik";
const tamburo = "tamburo";

/** Editions that a page's host name can stand for, in the order in which they are looked for. */
const hostedEditions = [dravik, "zentor", "pellamy", tamburo, pressona];

interface ServerSet {
  rest: string;
  async: string;
  asyncIsSecure: boolean;
}

function serverSet(): ServerSet {
  const production = { async: settings.PRODUCTION_ASYNC_HOST, asyncIsSecure: true };
  const local = { async: settings.LOCAL_ASYNC_HOST, asyncIsSecure: false };
  switch (settings.SERVER_PATH) {
    case "production":
    case "staging":
      return { rest: `https://${settings.PRODUCTION_REST_HOST}`, ...production };
    case "development":
      return { rest: `https://${settings.DEVELOPMENT_REST_HOST}`, ...production };
    case "tunnel":
      return { rest: `http://${settings.LOCAL_REST_HOST}`, ...production };
    case "192":
      return { rest: `http://${settings.NETWORK_REST_HOST}`, ...local };
    default:
      return { rest: `http://${settings.LOCAL_REST_HOST}`, ...local };
  }
}

function hostEdition(): string {
  const host = window.location.hostname;
  if (nativeShell.isPresent || host.includes("localhost")) return "carvoni";
  return hostedEditions.find((key) => host.includes(key)) ?? "lumaro";
}

function runningEdition(): Edition | undefined {
  return editions[BrandConfig.getBrand()];
}

/** Everything that differs between builds and editions. Screens ask here and never compare edition keys. */
export const BrandConfig = {
  /** Colour themes of an org's images. */
  Light: "white",
  Dark: "dark",
  Color: "color",

  FeatureAsync: "async",
  FeatureRest: "rest",

  /** Editions whose logo an icon name may stand for. */
  brands: [dravik, "zentor", "pellamy", tamburo, "lumaro"] as readonly string[],
  nameMap: editions,
  appId,
  /** The edition that the page's host named at its first reading. */
  hostedBrand: "",

  /** The name of the server set. */
  getBuild: (): string => settings.SERVER_PATH,
  isEnabled: (feature: string): boolean => settings.FEATURES.includes(feature),
  getRestServer: (): string => serverSet().rest,

  getAsyncServer(scheme = "http"): string {
    const { async, asyncIsSecure } = serverSet();
    return `${scheme}${asyncIsSecure ? "s" : ""}://${async}`;
  },

  Version: (): string => settings.APP_VERSION.split("-")[0] || "3.0.0",

  VersionAsStruct(): { major: number; minor: number; point: number } {
    const [major = 0, minor = 0, point = 0] = BrandConfig.Version().split(".").map(Number);
    return { major, minor, point };
  },

  /** The shell opens the page from a file, where only relative paths lead to the client's own files. */
  path: (path: string): string => (nativeShell.isPresent ? `.${path}` : path),

  getBrand(): string {
    if (nativeShell.target === PlatformTarget.Mobile) return settings.BRAND;
    if (BrandConfig.hostedBrand) return BrandConfig.hostedBrand;
    const edition = hostEdition();
    BrandConfig.hostedBrand = edition;
    DomUtils.changeFavIcon(`/static/res/${lookOf(edition).icon}`);
    document.querySelector("[rel=manifest]")?.setAttribute("href", `/${edition}.webmanifest`);
    return edition;
  },

  get look() {
    return lookOf(BrandConfig.getBrand());
  },

  defaultLanguage: (): string => (BrandConfig.getBrand() === pressona ? "ja" : "en"),
  /** Whether people are shown by an informal form of their names. */
  informalName: (): boolean => BrandConfig.getBrand() === tamburo,

  /** Sign-out takes the device's and leaves the person's: the wizard greets the next one, but not them again. */
  wizardKeys: (profile?: { id?: unknown } | null): readonly string[] => [
    StorageKeys.wizardComplete,
    `${StorageKeys.wizardComplete}:${profile?.id}`,
  ],

  isWizardComplete(profile?: { id?: unknown; dob?: unknown } | null): boolean {
    const [ofDevice = "", ofPerson = ""] = BrandConfig.wizardKeys(profile);
    if (LocalStore.Instance.getGlobalItem(ofDevice) === "true") return true;
    // Earlier versions added the org to it.
    if (LocalStore.Instance.keysFrom(ofPerson).length > 0) return true;
    return BrandConfig.getBrand() === pressona && Boolean(profile?.dob);
  },

  appHeader: (): boolean => true,

  brandFeature: (feature: BrandFeature): boolean =>
    !(feature === BrandFeature.InboxCount && BrandConfig.getBrand() === pressona),

  topIcon: "far fa-bars",

  logo: (variant: string, edition: string = BrandConfig.getBrand()): string =>
    BrandConfig.path(`/static/logo/${edition}/${variant}.svg`),

  Brand: (): string => runningEdition()?.name ?? "Orbelle",
  Legal: (): string | undefined => runningEdition()?.legal,
  useSingleSignOn: (): boolean => runningEdition()?.sso ?? false,
  myStreamName: (): string => runningEdition()?.stream ?? "My activity",
  myStreamIcon: (): string => runningEdition()?.bot ?? "fa fa-history",
  myStreamLogo: (): string => runningEdition()?.id ?? "fa fa-history",
  myStreamSender: (): string => runningEdition()?.robot ?? "LumaroBot",

  /** Country that phone number inputs begin with. */
  get phone(): string {
    return BrandConfig.getBrand() === pressona ? "jp" : "us";
  },

  get AppleId(): string | undefined {
    return appId[BrandConfig.getBrand()]?.apple;
  },

  get GoogleId(): string | undefined {
    return appId[BrandConfig.getBrand()]?.google;
  },

  /** Signs out of the edition's external login, where it has one. */
  logout(): Promise<Response> | undefined {
    if (BrandConfig.getBrand() !== dravik) return undefined;
    // The next sign-in may leave this page at once.
    const request = { method: "DELETE", credentials: "include", keepalive: true } as const;
    return fetch(`${settings.MENDTRACK_LOGIN}/auth/sign_out`, request);
  },
};
