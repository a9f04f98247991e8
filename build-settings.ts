/**
 * Everything that differs between builds: brand, servers, features, keys of outside services.
 * Each value can be given as an environment variable of the same name when the client is built.
 * The defaults lead to the local platform (`npm start`). README.md lists the rows for people.
 */
const buildSettingDefaults = {
  /** Version text; "3.0.2083-0-gfa500dd5b" shows as 3.0.2083. */
  APP_VERSION: "3.0.2083-0-gfa500dd5b",
  /** Edition of the phone build. The web build takes the edition from the page's host. */
  BRAND: "carvoni",
  /** Server set: production, staging, development, tunnel, local or 192. */
  SERVER_PATH: "local",
  /** Features switched on, separated by commas. */
  FEATURES: "async,rest",
  VERBOSE: "false",
  /** "tablet" lays the client out as on a tablet. */
  DEVICE: "",

  /** Hosts of the server sets, without a scheme. */
  PRODUCTION_REST_HOST: "",
  PRODUCTION_ASYNC_HOST: "",
  DEVELOPMENT_REST_HOST: "",
  LOCAL_REST_HOST: "localhost:8080",
  LOCAL_ASYNC_HOST: "localhost:8090",
  NETWORK_REST_HOST: "192.168.1.2:8080",

  /** Terms pages that the sign-in and about pages link to; absent, an edition has the maker's. */
  LEGAL_MAKER: "https://maker.example/terms",
  LEGAL_ZENTOR: "",
  LEGAL_TAMBURO: "",
  LEGAL_PRESSONA: "",
  LEGAL_ULVASA: "",
  /** Sender name of the zentor edition's activity messages; absent, the edition's name. */
  ZENTOR_DOMAIN: "",
  /** Store ids of the editions, as "carvoni=123456789,dravik=…" and "carvoni=com.example.carvoni,…". */
  APPLE_IDS: "",
  GOOGLE_IDS: "",
  /** External login provider of the dravik edition, with its scheme. */
  MENDTRACK_LOGIN: "",
  /** The client's id at that provider. */
  DRAVIK_CLIENT_ID: "",
  /** Script and site key of the captcha on the web sign-in page; without a script no proof is asked for. */
  CAPTCHA_SCRIPT: "",
  CAPTCHA_SITE_KEY: "",
  /** Photograph behind the ulvasa edition's sign-in page. */
  ULVASA_LOGIN_PHOTO: "",
  /** Store pages behind "Check for updates"; "{id}" stands for the edition's id in that store. */
  APPLE_STORE_PAGE: "https://apps.apple.com/app/id{id}",
  APPLE_STORE_APP: "itms-apps://apps.apple.com/app/id{id}",
  GOOGLE_STORE_PAGE: "market://details?id={id}",

  /** Address under which the image service fetches and resizes a picture; absent, pictures come as they are. */
  IMAGE_CDN: "",
  /** Part of an address that shows that a picture already comes from the image service. */
  IMAGE_CDN_NAME: "",
  /** Where errors are reported (a Sentry DSN); absent, nowhere. */
  SENTRY_DSN: "",
  /** The org whose members see each other as "Anna S."; empty, there is none. */
  SHORT_NAME_ORG_ID: "",
  /** The org whose kinds of programs have icons, and the address with which their addresses begin. */
  PROGRAM_ICON_ORG: "",
  PROGRAM_ICONS: "",
  /** The kind of program whose day cards "Open in Clipboard" leads to; empty, it isn't offered. */
  CLIPBOARD_PROGRAM_KIND_ID: "",
  /** How the host of old lessons' pictures begins; their addresses are read over HTTPS. */
  LESSON_HOST_PREFIX: "",
  /** Address for which the condition "user is lumaro" holds; empty, it holds for nobody. */
  STAFF_EMAIL: "",
  /** Product of the simulated app store that browsers get. */
  TOP_UP_PRODUCT_ID: "account.topup",

  /** Script of the card form that takes payments; the default is the local platform's stand-in for it. */
  CARD_SCRIPT: "/sandbox/card-form.js",

  /**
   * Where uploads go, as an address or a path on the REST server; "{bucket}" stands for the bucket's name. In
   * production this is the storage service's transfer acceleration endpoint.
   */
  STORAGE_ENDPOINT: "/storage/{bucket}",
  /** The web app whose proxy fetches pages of the outside world, with its scheme; absent, the page's own server. */
  WEB_APP: "",
  /** The online viewer for office documents; the document's address is appended. */
  DOCUMENT_VIEWER: "https://docs.google.com/viewer?url=",

  /** The service that translates chat messages and its key, both as base64 text; absent, nothing is translated. */
  TRANSLATION: "",
  TRANSLATION_KEY: "",

  /**
   * The service that knows where an internet address is, with a "/" at its end, and its key; both as base64 text. The
   * default is the local platform's stand-in for it.
   */
  PLACES: "L2FwaS92MS9wbGFjZXMv",
  PLACES_KEY: "",

  /** One key for the map script and for finding addresses; without it no map is shown. */
  MAPS_KEY: "",
  MAPS_SCRIPT: "https://maps.googleapis.com/maps/api/js",
  GEOCODING: "https://maps.googleapis.com/maps/api/geocode/json",
};

export type BuildSettings = typeof buildSettingDefaults;

/** The hosts that each server set needs; the local platform's are known. */
const hosts: Record<string, (keyof BuildSettings)[]> = {
  production: ["PRODUCTION_REST_HOST", "PRODUCTION_ASYNC_HOST"],
  staging: ["PRODUCTION_REST_HOST", "PRODUCTION_ASYNC_HOST"],
  development: ["DEVELOPMENT_REST_HOST", "PRODUCTION_ASYNC_HOST"],
  tunnel: ["PRODUCTION_ASYNC_HOST"],
  local: [],
  "192": [],
};

/** What a build lacks that would otherwise lead its users to stand-ins, which only the local platform has. */
export function missingSettings(env: Record<string, string | undefined>): string[] {
  const { SERVER_PATH } = readBuildSettings(env);
  const needed = hosts[SERVER_PATH];
  if (!needed) return [`SERVER_PATH: one of ${Object.keys(hosts).join(", ")}`];
  if (needed.length === 0) return [];
  const mayBeEmpty = ["WEB_APP", "CARD_SCRIPT", "PLACES"].filter((name) => env[name] === undefined);
  return [
    ...[...needed, "STORAGE_ENDPOINT", "LEGAL_MAKER"].filter((name) => !env[name]),
    ...mayBeEmpty.map((name) => `${name} (empty where there is none)`),
  ];
}

export function readBuildSettings(env: Record<string, string | undefined>): BuildSettings {
  const settings = { ...buildSettingDefaults };
  for (const name of Object.keys(settings) as (keyof BuildSettings)[]) {
    const value = env[name];
    if (value !== undefined) settings[name] = value;
  }
  return settings;
}
