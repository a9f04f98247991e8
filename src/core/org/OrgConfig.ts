import { say } from "../../locales/say";
import { AppContext } from "../server/AppContext";
import { OrgSettings } from "../server/OrgSettings";

type ConfigKind = "general" | "card" | "home" | "roster" | "profile";

export type GeneralConfig = {
  dispatchActions?: { action: string; condition?: string }[];
  inbox?: string;
};
export type CardConfig = { title?: string; description?: string };
export type HomeConfig = { layout?: string };
export type RosterConfig = { query?: { query: string; title: string }[] };
/** A tab of people's profiles. */
export type ProfileTab = {
  title?: string;
  /** What the tab holds; unknown kinds stay empty. */
  display?: string;
  /** Each kind reads its own. */
  options?: object;
  /** Who sees it: "always", "self", "other", "self-or-admin" or "admin". */
  show?: string;
  /** Decides in place of `show`. */
  condition?: string;
};
export type ProfileConfig = {
  header?: string[];
  headerByGroup?: Record<string, string[]>;
  actionConfig?: { action: string; [key: string]: unknown }[];
  actions?: string[];
  actionsByGroup?: Record<string, string[]>;
  tabs?: ProfileTab[];
};

type Entries = {
  general: GeneralConfig;
  card: CardConfig;
  home: HomeConfig;
  roster: RosterConfig;
  profile: ProfileConfig;
};
type ConfigMap<Kind extends ConfigKind> = Record<string, Entries[Kind] | undefined>;
type Groups = readonly string[] | null | undefined;

const defines: { [Kind in ConfigKind]: ConfigMap<Kind> } = {
  profile: { default: { header: [":name", ":email", ":mobile", ":timezone"], actionConfig: [] } },
  card: { default: { title: ":last, :first", description: ":email" } },
  roster: {
    default: {
      query: [
        {
          query: "all users",
          get title() {
            return say("roster.everyone", "Everyone");
          },
        },
      ],
    },
  },
  general: {
    default: {
      dispatchActions: [
        { action: "like" },
        { action: "comment" },
        { action: "bookmark", condition: "user is admin" },
        { action: "task-global", condition: "user is admin" },
      ],
      inbox: "show",
    },
  },
  home: {},
};

/** What an org configured for a kind of screen, by the groups of the person whom the screen is about. */
export const OrgConfig = {
  defines,

  getDefault<Kind extends ConfigKind>(kind: Kind): Entries[Kind] {
    return defines[kind].default ?? {};
  },

  getConfig<Kind extends ConfigKind>(kind: Kind): ConfigMap<Kind> {
    return OrgSettings.path<ConfigMap<Kind>>(kind, defines[kind]);
  },

  /** The first of the map's keys that is one of the groups: the org orders its entries by importance. */
  pathFromGroup(map: object, groups?: Groups): string {
    return (groups && Object.keys(map).find((key) => groups.includes(key))) ?? "default";
  },

  /** An entry replaces the built-in one as a whole. */
  config<Kind extends ConfigKind>(groups: Groups, kind: Kind): Entries[Kind] {
    const map = OrgConfig.getConfig(kind);
    return map[OrgConfig.pathFromGroup(map, groups)] ?? OrgConfig.getDefault(kind);
  },

  generalConfig: (groups?: Groups) => OrgConfig.config(groups, "general"),
  cardConfig: (groups?: Groups) => OrgConfig.config(groups, "card"),
  homeConfig: (groups?: Groups) => OrgConfig.config(groups, "home"),
  rosterConfig: (groups?: Groups) => OrgConfig.config(groups, "roster"),
  profileConfig: (groups?: Groups) => OrgConfig.config(groups, "profile"),

  headerConfig: (entry?: ProfileConfig | null) => OrgConfig.baseConfig(entry, "header"),

  testLegacyAction: (entry?: ProfileConfig | null): boolean => Boolean(entry?.actions?.length),

  actionConfigLegacy: (entry?: ProfileConfig | null) => OrgConfig.baseConfig(entry, "actions"),

  actionConfig: (entry?: ProfileConfig | null) => OrgConfig.baseConfigNoGroup(entry, "actionConfig"),

  /** The list under the key, or the one that the signed-in person's groups select beside it. */
  baseConfig(entry: ProfileConfig | null | undefined, key: "header" | "actions"): string[] {
    const common = entry?.[key] ?? [];
    const byGroup = entry?.[`${key}ByGroup`];
    return byGroup?.[OrgConfig.pathFromGroup(byGroup, AppContext.groups)] ?? common;
  },

  baseConfigNoGroup<Entry extends object, Key extends keyof Entry>(
    entry: Entry | null | undefined,
    key: Key,
    fallback = [] as unknown as NonNullable<Entry[Key]>,
  ): NonNullable<Entry[Key]> {
    return entry?.[key] ?? fallback;
  },
};
