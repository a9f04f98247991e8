import { icon } from "../../../admin/frame/icon";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { condition } from "../condition";
import { NavigationForms } from "../navigation/NavigationForms";
import { targetChoices } from "../navigation/navigationTargets";
import { ShortcutForms } from "../navigation/ShortcutForms";

/** Only menus open web addresses. */
const targets = targetChoices.filter((target) => target !== "link");

const optionFields = [...NavigationForms.form, ...ShortcutForms.form].filter(({ path }) =>
  path.startsWith("options."),
);

/** A cell's action leads to the screens of menus and shortcuts, and can close the form that it stands in. */
export const ActionForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "description", resource: "admin.form.descriptionOptional" },
  icon("icon"),
  choice("target", "admin.form.target", ["post", "form", "share", "close", ...targets]),
  // Both have the field of a page.
  ...new Set(optionFields),
  condition,
];
