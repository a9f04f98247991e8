import type { MenuEntry, MenuOptions, UnreadCount } from "../../shell/routes/MenuEntry";
import type { CardConfig, GeneralConfig, HomeConfig, ProfileConfig, RosterConfig } from "../org/OrgConfig";
import {
  anything,
  filledText,
  flag,
  listOf,
  mapOf,
  needing,
  number,
  oneOf,
  record,
  type Shape,
  text,
} from "../support/documents/documentShape";
import { Log } from "../support/Log";
import type { BackgroundEntry, NavigationDocument } from "./NavigationDocument";

/** What an org's admins configured for its members; its keys keep the order in which they were written. */
// biome-ignore lint/suspicious/noExplicitAny: each reader knows the shape of its own part
export type OrgOptions = Record<string, any>;

/** What holds for everybody in an org. */
export type OrgSettingsDocument = {
  /** "monday", unless given; otherwise weeks begin as the language has it. */
  week?: string;
  /** Templates of names. */
  userDisplay?: string;
  relatedDisplay?: string;
  /** What the inbox is called. */
  inbox?: string;
  /** Rules about the start of contents. */
  content?: object[];
  dispatch?: { save?: string[]; display?: string[]; displayConnect?: string };
  wizard?: { start?: string; intake?: string; edit?: string; finish?: string };
};

const menuOptions = record<MenuOptions>({
  layout: text,
  page: text,
  id: text,
  name: text,
  url: text,
  system: flag,
});
/** For whom an entry is: for everybody, unless it is `false` or one of the words for others. */
const audience: Shape<string> = (value) => {
  if (value === false) return undefined;
  return typeof value === "string" ? value : "all";
};
const menuEntry = record<MenuEntry>(
  {
    title: text,
    target: text,
    name: text,
    id: text,
    icon: text,
    iconClass: text,
    options: menuOptions,
    counts: oneOf<UnreadCount>("global", "org", "inbox"),
    runtime: text,
    condition: text,
    visible: audience,
    platform: audience,
  },
  "condition",
  "visible",
  "platform",
);
const menu = listOf(menuEntry);
const navigation = record<NavigationDocument>({
  menu,
  buttons: menu,
  primary: menu,
  secondary: menu,
  options: record<NonNullable<NavigationDocument["options"]>>({
    start: record({ target: text, options: menuOptions, index: number }),
    blacklist: listOf(text),
  }),
  background: listOf(record<BackgroundEntry>({ match: text, urls: listOf(text) }, "match")),
});

const texts = listOf(text);
/** By the handle of a group, or "default". */
const textsByGroup = mapOf(texts);
const gated = { action: text, condition: text };
const options = record<OrgOptions>({
  settings: record<OrgSettingsDocument>({
    week: text,
    userDisplay: filledText,
    relatedDisplay: text,
    inbox: filledText,
    content: listOf(record({})),
    dispatch: record<NonNullable<OrgSettingsDocument["dispatch"]>>({
      save: texts,
      display: texts,
      displayConnect: text,
    }),
    wizard: record<NonNullable<OrgSettingsDocument["wizard"]>>({
      start: text,
      intake: text,
      edit: text,
      finish: text,
    }),
  }),
  general: mapOf(
    record<GeneralConfig>({
      dispatchActions: listOf(needing("action", record(gated, "condition"))),
      inbox: text,
    }),
  ),
  card: mapOf(
    record<CardConfig & { attributes?: object[] }>({
      title: filledText,
      description: text,
      attributes: listOf(record({ key: text, source: text })),
    }),
  ),
  home: mapOf(record<HomeConfig>({ layout: text })),
  roster: mapOf(
    record<RosterConfig>({ query: listOf(needing("query", record({ query: text, title: text }))) }),
  ),
  profile: mapOf(
    record<ProfileConfig>({
      header: texts,
      headerByGroup: textsByGroup,
      actionConfig: listOf(
        needing("action", record({ ...gated, icon: text, label: text, id: text }, "condition")),
      ) as Shape<NonNullable<ProfileConfig["actionConfig"]>>,
      actions: texts,
      actionsByGroup: textsByGroup,
      tabs: listOf(
        record(
          { title: text, display: text, options: anything as Shape<object>, show: text, condition: text },
          "show",
          "condition",
        ),
      ),
    }),
  ),
});

/** Reads a document that an org's admins wrote, as JSON text, and takes of it what its readers can use. */
const reader =
  <T>(shape: Shape<T>, name: string) =>
  (json: string | null | undefined): T | undefined => {
    try {
      return shape(JSON.parse(json || "null"), name);
    } catch {
      Log.error(`${name}: bad document`);
      return undefined;
    }
  };

/**
 * The org documents that every screen stands on. They are checked here, where they enter, and nowhere else: a
 * mistake of an admin costs its own place, never the way out.
 */
export const orgDocuments = {
  navigation: reader(navigation, "Menu"),
  options: reader(options, "Org options"),
  /** Older documents are the mere list. */
  shortcuts(json: string | null | undefined): MenuEntry[] {
    const read = reader<{ list?: MenuEntry[] }>(
      (value, name) => record({ list: menu })(Array.isArray(value) ? { list: value } : value, name),
      "Shortcuts",
    );
    return read(json)?.list ?? [];
  },
};
