import { settings } from "../platform/settings.ts";

export interface Edition {
  name: string;
  /** The name of a person's own activity stream. */
  stream: string;
  /** The sender shown on messages of the activity robot. */
  robot: string;
  /** Signs in through an external login. */
  sso: boolean;
  /** Icon of the robot. */
  bot: string;
  /** Icon of the activity stream. */
  id: string;
  /** Link of the terms page. */
  legal: string;
}

const { LEGAL_MAKER, LEGAL_ZENTOR, LEGAL_TAMBURO, LEGAL_PRESSONA, LEGAL_ULVASA } = settings;

function edition(name: string, legal: string, differences: Partial<Edition> = {}): Edition {
  return {
    name,
    stream: name,
    robot: name,
    sso: false,
    bot: "fal fa-robot",
    id: "fal fa-history",
    legal: legal || LEGAL_MAKER,
    ...differences,
  };
}

export const editions: Record<string, Edition> = {
  lumaro: edition("Orbelle", LEGAL_MAKER, { stream: "Notifications", robot: "Lumaro" }),
  zentor: edition("ZENTOR", LEGAL_ZENTOR, { robot: settings.ZENTOR_DOMAIN || "ZENTOR" }),
  pellamy: edition("Pellamy", LEGAL_MAKER, { stream: "PLM Activity" }),
  rostiva: edition("Rostiva", LEGAL_ZENTOR),
  tamburo: edition("TAMBURO", LEGAL_TAMBURO, { stream: "Notifications", id: "fal fa-bell" }),
  carvoni: edition("Carvoni", LEGAL_ZENTOR),
  tellfeld: edition("Tellfeld", LEGAL_ZENTOR),
  dravik: edition("Dravik", LEGAL_ZENTOR, { sso: true }),
  quenmoor: edition("Quenmoor", LEGAL_ZENTOR),
  bramsey: edition("Bramsey", LEGAL_ZENTOR),
  vantor: edition("Vantor", LEGAL_ZENTOR),
  skellin: edition("Skellin", LEGAL_ZENTOR),
  pressona: edition("Pressona", LEGAL_PRESSONA),
  ulvasa: edition("Ulvasa", LEGAL_ULVASA),
};

/** How an edition looks. */
interface Look {
  /** Its icon in "static/res". */
  icon: string;
  font: string;
  /** Colour behind its screens: org colours are darkened until they can be read on it. */
  ground: string;
  /** Marks today in a program, and the photo that it still asks for. */
  accent: string;
  /** Background of cards from swimlanes. */
  cardGround: string;
  /** Whether cards stand apart from the edges of their list, each on its swimlane's colour, without lines between them. */
  hasLooseCards: boolean;
  /** Pictures of a bar of its own, which lies on the page itself; without them, it has the org's bar. */
  ownBar?: { wordMark: string; menu: string };
  /** Height of the bar's shadow. */
  elevation: number;
  /** Where the org's main pages are found. */
  mainEntries: "tabs" | "menu";
  /** Icon of the search button. */
  search: string;
  /** Photograph behind the sign-in. */
  loginPhoto: string;
}

const commonLook: Omit<Look, "icon"> = {
  font: "PTSans",
  ground: "#fbfbfb",
  accent: "#0066ff",
  cardGround: "#fbfbfb",
  hasLooseCards: false,
  elevation: 2,
  mainEntries: "tabs",
  search: "far fa-search",
  loginPhoto: "",
};

const ownLooks: Record<string, Partial<Look>> = {
  tamburo: {
    icon: "favicon.tamburo.svg",
    font: "Lato",
    accent: "#2c9fc7",
    cardGround: "linear-gradient(180deg, #e5f5ff, white 50px)",
  },
  tamburoMirror: { font: "Lato" },
  pressona: {
    icon: "favicon.pressona.svg",
    ground: "#90d0d6",
    elevation: 0,
    search: "fas fa-search",
  },
  ulvasa: {
    hasLooseCards: true,
    ownBar: { wordMark: "/static/brand/ulvasa/ulvasa.svg", menu: "/static/brand/ulvasa/menu.svg" },
    mainEntries: "menu",
    loginPhoto: settings.ULVASA_LOGIN_PHOTO,
  },
};

export const lookOf = (key: string): Look => ({
  icon: `favicon.${key}.ico`,
  ...commonLook,
  ...ownLooks[key],
});

/** Reads "carvoni=123,dravik=456". */
function storeIds(text: string): Record<string, string> {
  return Object.fromEntries(text.split(",").map((pair) => pair.trim().split("=")));
}

const apple = storeIds(settings.APPLE_IDS);
const google = storeIds(settings.GOOGLE_IDS);

/** The editions' ids in the two app stores. */
export const appId: Record<string, { apple?: string; google?: string }> = Object.fromEntries(
  Object.keys(editions).map((key) => [key, { apple: apple[key], google: google[key] }]),
);
