import { OrgConfig } from "../../../core/org/OrgConfig";
import type { BuilderSection } from "../BuilderSection";
import { OrgSettingsForms } from "./OrgSettingsForms";

/** The key of an entry is the handle of a group; "default" is for everybody else. */
const byGroup = { kind: "object", display: [":key"], firstKey: "default", keys: "groups" } as const;

/** What an org configures for its members: `core/org/OrgConfig` and `core/server/OrgSettings` read it. */
export default [
  {
    kind: "properties",
    path: "settings",
    resource: "admin.form.program.settings",
    form: OrgSettingsForms.settingsForm,
  },
  {
    ...byGroup,
    path: "general",
    resource: "admin.org.generalConfig",
    description: "groups based on current user",
    form: OrgSettingsForms.generalForm,
  },
  {
    ...byGroup,
    path: "profile",
    resource: "admin.org.profileDisplay",
    description: "groups based on displayed user",
    // An entry replaces the built-in one as a whole, and an empty one would say nothing of people.
    template: OrgConfig.getDefault("profile"),
    form: OrgSettingsForms.profileForm,
  },
  {
    ...byGroup,
    path: "card",
    resource: "admin.org.userCards",
    description: "groups based on displayed user",
    form: OrgSettingsForms.cardForm,
  },
  {
    ...byGroup,
    path: "home",
    resource: "admin.org.homePage",
    description: "what a button on somebody’s profile opens; “Navigation” says where members start",
    form: OrgSettingsForms.homeForm,
  },
  {
    ...byGroup,
    path: "roster",
    resource: "admin.tab.user-list",
    form: OrgSettingsForms.rosterForm,
  },
] satisfies readonly BuilderSection[];
