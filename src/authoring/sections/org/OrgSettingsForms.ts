import { icon } from "../../../admin/frame/icon";
import { OrgConfig } from "../../../core/org/OrgConfig";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { condition } from "../condition";
import { half, third } from "../fieldWidths";
import { ProfileTabForm } from "./ProfileTabForm";

/** What holds for everybody in the org. */
const settingsForm: readonly FieldSpec[] = [
  choice("week", "admin.form.org.week", ["sunday", "monday"], "monday"),
  {
    path: "names",
    kind: FieldKind.GROUPING,
    title: "What people and their inbox are called",
    opts: [
      { path: "userDisplay", title: 'Names on the week board (":first :last")' },
      { path: "relatedDisplay", title: 'Related people ("{opts.relation}")' },
      { path: "inbox", title: "Title of the inbox" },
    ],
  },
  {
    path: "firstVisit",
    kind: FieldKind.GROUPING,
    title: "First visit (what a member’s groups may not use is left out)",
    opts: [
      {
        path: "wizard.start",
        title: "Welcome",
        kind: FieldKind.WIKI_PAGES,
        config: { allowClear: true },
      },
      {
        path: "wizard.finish",
        title: "Last words",
        kind: FieldKind.WIKI_PAGES,
        config: { allowClear: true },
      },
      {
        path: "wizard.intake",
        title: "New members fill in",
        kind: FieldKind.TRACKERS,
        config: {
          allowClear: true,
          help: "Only after a “Welcome” page.",
        },
      },
      {
        path: "wizard.edit",
        title: "Everybody else fills in",
        kind: FieldKind.TRACKERS,
        config: { allowClear: true },
      },
    ],
  },
  {
    path: "dispatch.display",
    title: 'Beside the name on cards ("trackerName")',
    kind: FieldKind.CHIPS,
    config: half,
  },
  {
    path: "dispatch.displayConnect",
    title: "Of these",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["and", "All that are there"],
      ["or", "The first that is there"],
    ],
    default: "and",
    config: half,
  },
  {
    path: "dispatch.save",
    title: "Stored with each new entry",
    kind: FieldKind.CHECKBOX,
    opts: [["programStatus", "The member's program, and the day in it"]],
  },
  {
    path: "content",
    title: "When the contents of programs can be started",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add new rule" },
    opts: [
      {
        path: "match",
        title: "Ids of the contents (a pattern)",
        config: {
          ...half,
          help: "A dot (.) is all of them. “Contents in turn” go by their handles. Without a pattern, the rule never applies.",
        },
      },
      { ...condition, path: "rule", config: { ...half, ...condition.config } },
      {
        path: "action",
        title: "The button",
        kind: FieldKind.DROPDOWN,
        opts: [
          ["enable", "Works"],
          ["disable", "Is off"],
          ["hide", "Is not there"],
        ],
        config: third,
      },
      { path: "message", title: "What it says then", config: third },
      { path: "except", title: "But not for (handles)", kind: FieldKind.CHIPS, config: third },
    ],
  },
];

/** What people can do with an entry. */
const dispatchActions = [
  ["like", "Like"],
  ["comment", "Comment"],
  ["bookmark", "Bookmark"],
  ["task-global", "Done, for admins"],
  "task-local",
];

const generalForm: readonly FieldSpec[] = [
  {
    path: "dispatchActions",
    resource: "admin.form.actions",
    kind: FieldKind.TABLE,
    config: {
      fields: [
        { title: "Action", field: "action", kind: FieldKind.DROPDOWN, opts: dispatchActions },
        { title: "Condition", field: "condition" },
      ],
    },
    default: OrgConfig.getDefault("general").dispatchActions,
  },
  {
    path: "inbox",
    title: "Inbox in the list of chats",
    kind: FieldKind.DROPDOWN,
    opts: ["show", "hide"],
    default: "show",
    config: { transform: "capitalize" },
  },
];

const homeForm: readonly FieldSpec[] = [
  {
    path: "layout",
    resource: "admin.form.org.layout",
    kind: FieldKind.LAYOUTS,
    config: { query: "page", allowClear: true },
  },
];

/** Which of several lists somebody sees, by a group of theirs. */
const byGroup = (path: string, title: string): FieldSpec => ({
  path,
  title,
  kind: FieldKind.JSON,
  default: {},
  config: { height: 120 },
});

const profileForm: readonly FieldSpec[] = [
  { path: "header", resource: "admin.form.header", kind: FieldKind.CHIPS },
  byGroup("headerByGroup", 'Header for whoever looks, by their groups ({ "coaches": [":email"] })'),
  {
    path: "actionConfig",
    resource: "admin.form.actions",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add new action" },
    opts: [
      {
        path: "action",
        title: "Action",
        kind: FieldKind.DROPDOWN,
        opts: [
          ["mobile", "Calls"],
          ["email", "Writes an e-mail"],
          ["chat", "Opens the chat"],
          ["managedChannel", "Opens a managed channel"],
          ["follow", "Follows"],
          ["profile", "Opens the home page"],
        ],
        config: third,
      },
      { path: "label", title: "Label", config: third },
      icon("icon", { none: "The usual one", className: "w33" }),
      {
        path: "id",
        title: "Managed channel",
        kind: FieldKind.MANAGED_CHANNELS,
        conditional: { left: "action", right: ["managedChannel"] },
      },
      condition,
    ],
  },
  {
    path: "actions",
    resource: "admin.form.org.actions",
    kind: FieldKind.CHIPS,
    conditional: { left: "actions", op: "exists" },
  },
  {
    ...byGroup("actionsByGroup", "Actions by group (deprecated)"),
    conditional: { left: "actionsByGroup", op: "exists" },
  },
  {
    path: "tabs",
    resource: "admin.form.tabs",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add new tab" },
    opts: ProfileTabForm,
  },
];

const cardForm: readonly FieldSpec[] = [
  {
    path: ".",
    resource: "admin.form.org.help",
    kind: FieldKind.HELP,
    config: {
      help: "Supported fields are :name, :first, :last, :email, :mobile, :timezone, :lastInitial, :orgTitle, :globalTitle. Attributes are supported by specifying paths and looking up with {key} notation.",
    },
  },
  { path: "title", resource: "admin.form.org.titleFormat" },
  { path: "description", resource: "form.description" },
  {
    path: "attributes",
    resource: "admin.form.attributes",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add new attribute lookup" },
    opts: [
      { path: "key", resource: "admin.form.key", config: half },
      { path: "source", resource: "admin.form.source", config: half },
    ],
  },
];

const rosterForm: readonly FieldSpec[] = [
  {
    path: "query",
    resource: "admin.form.queries",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add new query" },
    opts: [
      { path: "title", resource: "admin.form.title", config: third },
      {
        path: "query",
        resource: "admin.form.query",
        config: { className: "w66", help: "For example: given groups [coaches]" },
      },
    ],
  },
];

export const OrgSettingsForms = { settingsForm, generalForm, homeForm, profileForm, cardForm, rosterForm };
