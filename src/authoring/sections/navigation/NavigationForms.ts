import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { condition } from "../condition";
import { half } from "../fieldWidths";
import { table } from "../table";
import { leadsTo, needed, pageField, titleAndIcon } from "./entryFields";
import { startChoices, systemEntries, targetChoices } from "./navigationTargets";

/** The target of a new entry. It leads nowhere, so members don't see the entry yet. */
const noTarget = "target";

/** A link of the tab bar or of the drawer. */
const form: readonly FieldSpec[] = [
  ...titleAndIcon(["", "That of the target"]),
  {
    path: "iconClass",
    resource: "admin.form.iconClasses",
    conditional: { left: "iconClass", op: "exists" },
  },
  {
    path: "target",
    resource: "admin.form.target",
    kind: FieldKind.DROPDOWN,
    opts: [[noTarget, "Not set"], ...targetChoices],
    config: { className: "w50", transform: "capitalize" },
  },
  { path: "name", resource: "admin.form.navigation.name", config: half },
  pageField,
  { ...pageField, config: { query: "page" }, conditional: leadsTo("cards", "dashboard") },
  {
    path: "options.id",
    title: "Program kind for the days without a program",
    kind: FieldKind.PROGRAM_KINDS,
    conditional: leadsTo("experimental"),
  },
  {
    path: "options.id",
    resource: "admin.module.infoLink",
    kind: FieldKind.WIKI_PAGES,
    config: { needed },
    conditional: leadsTo("wiki"),
  },
  {
    path: "options.script",
    title: "Script",
    kind: FieldKind.LIST_SCRIPT,
    conditional: leadsTo("script"),
  },
  {
    path: "options.query",
    resource: "admin.form.query",
    conditional: leadsTo("stream", "calendar", "dispatch-carousel"),
  },
  views("grid", "all users"),
  views("page-grid", "all users, all trackers from $date as isoWeek"),
  { path: "options.url", title: "Web address", conditional: leadsTo("link") },
  {
    path: "options.system",
    title: "Opens in the device's browser",
    kind: FieldKind.BOOLEAN,
    default: true,
    conditional: leadsTo("link"),
  },
  { ...condition, resource: "admin.form.navigation.condition" },
  {
    path: "counts",
    title: "Number on the icon",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["", "That of the target"],
      ["org", "Unread in this organization"],
      ["global", "Unread in all organizations"],
    ],
  },
  {
    path: "options",
    resource: "admin.form.options",
    kind: FieldKind.JSON,
    default: {},
    config: { height: 160 },
    conditional: { ...leadsTo(noTarget), op: "not" },
  },
];

/** Where members start, and what the client leaves out for them. */
const options: readonly FieldSpec[] = [
  {
    path: "start.index",
    title: "Start page",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["", "None of the tabs"],
      [0, "First tab"],
      [1, "Second tab"],
      [2, "Third tab"],
      [3, "Fourth tab"],
      [4, "Fifth tab"],
    ],
    config: half,
  },
  {
    path: "start.target",
    resource: "admin.form.target",
    kind: FieldKind.DROPDOWN,
    opts: startChoices,
    default: "chat",
    config: { className: "w50", transform: "capitalize" },
    // A tab goes before.
    conditional: { left: "start.index", right: [""] },
  },
  {
    path: "start.options.id",
    resource: "admin.form.options.id",
    kind: FieldKind.LAYOUTS,
    config: { query: "page", needed: "Without one, members start on the first tab." },
    conditional: { left: "start.target", right: ["page", "dashboard", "cards"] },
  },
  { path: "blacklist", title: "Left out", kind: FieldKind.CHECKBOX, opts: systemEntries },
];

/** Pictures behind the screens whose address matches. */
const background: readonly FieldSpec[] = [
  { path: "match", resource: "admin.form.match" },
  choice("variant", "admin.form.variant", ["image"], "image"),
  { path: "urls", resource: "admin.form.urls", kind: FieldKind.CHIPS },
];

/** A board shows the week of some people, and what they wrote. */
function views(target: string, example: string): FieldSpec {
  return {
    path: "options.queries",
    title: "Views (members see nothing without one)",
    ...table(["Name", "name"], ["People (all users)", "users"], [`Entries (${example})`, "query"]),
    conditional: leadsTo(target),
  };
}

export const NavigationForms = {
  form,
  template: { target: noTarget, icon: "far fa-star", options: {} },
  options,
  background,
} as const;
