import { icon } from "../../../admin/frame/icon";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { condition } from "../condition";
import { leadsTo } from "../navigation/entryFields";
import { NavigationForms } from "../navigation/NavigationForms";
import { phoneTargets, targetChoices, webTargets } from "../navigation/navigationTargets";
import { ShortcutForms } from "../navigation/ShortcutForms";

/** Only menus open web addresses. */
const targets = targetChoices.filter((target) => target !== "link");

const optionFields = [...NavigationForms.form, ...ShortcutForms.form].filter(({ path }) =>
  path.startsWith("options."),
);

/** Menus leave out what leads nowhere; an action stays on the page. */
const worksOnly = (where: string, ...there: string[]): FieldSpec => ({
  path: "target",
  title: "Where it works",
  kind: FieldKind.HELP,
  config: { help: `${where} only. Otherwise, a tap does nothing.` },
  conditional: leadsTo(...there),
});

/** A cell's action leads to the screens of menus and shortcuts, and can close the form that it stands in. */
export const ActionForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.title" },
  { path: "description", resource: "admin.form.descriptionOptional" },
  icon("icon"),
  choice("target", "admin.form.target", ["post", "form", "share", "close", ...targets]),
  worksOnly("On the phone", ...phoneTargets),
  worksOnly("On the web", ...webTargets),
  worksOnly("For admins on the web", "admin"),
  // Both have the field of a page.
  ...new Set(optionFields),
  condition,
];
