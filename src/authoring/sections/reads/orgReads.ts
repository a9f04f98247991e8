import type {
  CardConfig,
  GeneralConfig,
  HomeConfig,
  ProfileConfig,
  ProfileTab,
  RosterConfig,
} from "../../../core/org/OrgConfig";
import type { OrgSettingsDocument } from "../../../core/server/orgDocuments";
import type { ContactAction } from "../../../people/profile/ContactAction";
import type { CardTemplate } from "../../../people/users/UserListRow";
import type { SubmitRule } from "../../../ui/buttons/SubmitRuleMatcher";
import type { FormReads, Read } from "./FormReads";

const settings: Read<OrgSettingsDocument> = {
  week: true,
  userDisplay: true,
  relatedDisplay: true,
  inbox: true,
  content: true,
  dispatch: true,
  wizard: true,
};
const dispatch: Read<NonNullable<OrgSettingsDocument["dispatch"]>> = {
  save: true,
  display: true,
  displayConnect: true,
};
const wizard: Read<NonNullable<OrgSettingsDocument["wizard"]>> = {
  start: true,
  intake: true,
  edit: true,
  finish: true,
};
const rule: Read<SubmitRule> = { match: true, rule: true, action: true, message: true, except: true };

const general: Read<GeneralConfig> = { dispatchActions: true, inbox: true };
const card: Read<CardConfig & CardTemplate> = { title: true, description: true, attributes: true };
const home: Read<HomeConfig> = { layout: true };
const roster: Read<RosterConfig> = { query: true };

const profile: Read<ProfileConfig> = {
  header: true,
  headerByGroup: true,
  actionConfig: true,
  actions: true,
  actionsByGroup: true,
  tabs: true,
};
const contact: Read<ContactAction> = { action: true, icon: true, label: true, condition: true, id: true };
const tab: Read<ProfileTab> = { title: true, display: true, options: true, show: true, condition: true };

export const orgReads: readonly FormReads[] = [
  { of: "the org's settings", list: "orgSettings", path: "settings", read: settings },
  { of: "its dispatches", list: "orgSettings", path: "settings", below: "dispatch.", read: dispatch },
  { of: "its wizard", list: "orgSettings", path: "settings", below: "wizard.", read: wizard },
  { of: "when contents start", list: "orgSettings", path: "settings", within: ["content"], read: rule },
  { of: "what members can do", list: "orgSettings", path: "general", read: general },
  { of: "profiles", list: "orgSettings", path: "profile", read: profile },
  { of: "contact buttons", list: "orgSettings", path: "profile", within: ["actionConfig"], read: contact },
  { of: "a profile's tab", list: "orgSettings", path: "profile", within: ["tabs"], read: tab },
  {
    of: "the options of a profile's tab",
    list: "orgSettings",
    path: "profile",
    within: ["tabs"],
    below: "options.",
    // Each tab in `people/profile` names its own.
    read: {
      query: true,
      actions: true,
      layoutId: true,
      lines: true,
      stats: true,
      trackers: true,
      create: true,
      startTracker: true,
    },
  },
  {
    of: "people in lists",
    list: "orgSettings",
    path: "card",
    read: card,
    // The help above the fields.
    unread: ["."],
  },
  { of: "people's own pages", list: "orgSettings", path: "home", read: home },
  { of: "the roster", list: "orgSettings", path: "roster", read: roster },
];
