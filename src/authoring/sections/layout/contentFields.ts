import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { NavigationForms } from "../navigation/NavigationForms";
import { targetChoices } from "../navigation/navigationTargets";
import { ShortcutForms } from "../navigation/ShortcutForms";
import { table } from "../table";
import { on } from "./tiles";

/** Only menus open web addresses. */
const targets = targetChoices.filter((target) => target !== "link");

const optionFields = [...NavigationForms.form, ...ShortcutForms.form].filter(({ path }) =>
  path.startsWith("options."),
);

/** A cell's action leads to the screens of menus and shortcuts, and can close the form that it stands in. */
const ActionForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "description", resource: "admin.form.descriptionOptional" },
  { path: "icon", resource: "admin.form.icon" },
  choice("target", "admin.form.target", ["post", "form", "share", "close", ...targets]),
  // Both have the field of a page.
  ...new Set(optionFields),
  { path: "condition", resource: "admin.form.condition" },
];

/** Of cells that show texts, pictures, people and ways to go on. */
export const contentFields: readonly FieldSpec[] = [
  {
    path: "query",
    resource: "admin.form.query",
    kind: FieldKind.CODE,
    ...on("statistics", "dispatch", "calendar", "attributes"),
  },
  { path: "query", title: "Lists", ...table(["Title", "title"], ["Query", "query"]), ...on("roster") },
  {
    path: "component",
    title: "Cards",
    kind: FieldKind.DROPDOWN,
    opts: ["simple", "agenda", "user", "info"],
    ...on("dispatch"),
  },
  {
    path: "attributes",
    resource: "admin.form.attributes",
    ...table(["Attribute", "source"], ["Title", "title"]),
    ...on("attributes"),
  },
  { path: "body", resource: "admin.form.body", kind: FieldKind.BLOCK, ...on("content", "static") },
  { path: "empty", title: "Text without groups", kind: FieldKind.BLOCK, ...on("groups") },
  {
    path: "attachment",
    resource: "admin.form.attachment",
    kind: FieldKind.ATTACHMENT,
    ...on("attachedFile"),
  },
  { path: "image.url", title: "Address of the picture", ...on("image") },
  { path: "image.height", title: "Height in px", kind: FieldKind.NUMERIC, ...on("image") },
  { path: "spacer.height", title: "Height in px", kind: FieldKind.NUMERIC, ...on("spacer") },
  { path: "spacer.background", title: "Background", kind: FieldKind.COLOR, ...on("spacer") },
  { path: "wiki.contentId", title: "Wiki page", kind: FieldKind.WIKI_PAGES, ...on("wiki") },
  { path: "wiki.description", resource: "admin.form.descriptionOptional", ...on("wiki") },
  { path: "wiki.icon", resource: "admin.form.icon", ...on("wiki") },
  { path: "wiki.show", title: "Show", kind: FieldKind.DROPDOWN, opts: ["always", "tracker"], ...on("wiki") },
  {
    path: "options.layout",
    title: "Look",
    kind: FieldKind.DROPDOWN,
    opts: ["rows", "grid", "tile", "round", "buttons"],
    ...on("actions"),
  },
  { path: "actions", title: "Actions", kind: FieldKind.FIELD_LIST, opts: ActionForm, ...on("actions") },
];
