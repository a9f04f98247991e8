import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { condition } from "../condition";
import { leadsTo, needed, pageField, titleAndIcon } from "./entryFields";

/** A way to make something new, behind the round button. */
const form: readonly FieldSpec[] = [
  ...titleAndIcon(),
  { path: "name", resource: "admin.form.$name", conditional: { left: "name", op: "exists" } },
  choice("target", "admin.form.target", ["post", "form", "page", "share", "phone", "menu"], "post"),
  pageField,
  {
    path: "options.id",
    resource: "admin.form.options.formId",
    kind: FieldKind.LAYOUTS,
    config: { query: "form:any,page:any", needed },
    conditional: leadsTo("form"),
  },
  {
    path: "options.closeBehavior",
    title: "When it is closed on the phone",
    kind: FieldKind.DROPDOWN,
    opts: [
      ["confirm", "Asks first"],
      ["close", "Closes at once"],
    ],
    default: "confirm",
    conditional: leadsTo("form"),
  },
  { path: "options.subject", resource: "admin.form.options.subject", conditional: leadsTo("share") },
  { path: "options.message", resource: "admin.form.options.message", conditional: leadsTo("share") },
  {
    path: "options.tracker",
    resource: "admin.form.options.tracker",
    kind: FieldKind.TRACKERS,
    config: { property: "handle", allowClear: true },
    conditional: leadsTo("post", "form"),
  },
  {
    path: "options.swimlane",
    resource: "admin.form.options.swimlane",
    kind: FieldKind.SWIMLANES,
    config: { property: "handle", allowClear: true },
    conditional: leadsTo("post"),
  },
  condition,
  // A condition decides alone.
  choice("platform", "admin.form.platform", ["all", "ios", "android", "native", "web", "mobile"], "all", {
    left: "condition",
    right: [""],
  }),
  choice("visible", "admin.form.visible", ["all", "admin", "none"], "all", {
    left: "condition",
    right: [""],
  }),
  {
    path: "options",
    resource: "admin.form.options",
    kind: FieldKind.JSON,
    default: {},
    config: { height: 160 },
    conditional: leadsTo("post"),
  },
];

export const ShortcutForms = {
  form,
  template: { resource: "form.name", target: "post", icon: "far fa-star", options: {} },
} as const;
