import type { TextId } from "../../../locales/TextId";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { table } from "../table";

const rules = (path: string, resource: TextId): FieldSpec => ({
  path,
  resource,
  ...table(["Name", "name"], ["Rule", "rule"]),
});

/** When a page of a wizard shows, and when one can go on and back from it. */
export const LayoutPageSettingsForm: readonly FieldSpec[] = [
  rules("showPage", "admin.form.showPage"),
  rules("nextRules", "admin.form.nextRules"),
  rules("prevRules", "admin.form.prevRules"),
];

/** What stands above the whole page. */
export const LayoutPageForm: readonly FieldSpec[] = [{ path: "title", resource: "admin.form.title" }];
