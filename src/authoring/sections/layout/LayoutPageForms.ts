import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

const rules = (path: string, resource: string): FieldSpec => ({
  path,
  resource,
  kind: FieldKind.TABLE,
  config: {
    fields: [
      { title: "Name", field: "name" },
      { title: "Rule", field: "rule" },
    ],
  },
});

/** When a page of a wizard shows, and when one can go on and back from it. */
export const LayoutPageSettingsForm: readonly FieldSpec[] = [
  rules("showPage", "admin.form.showPage"),
  rules("nextRules", "admin.form.nextRules"),
  rules("prevRules", "admin.form.prevRules"),
];

/** What stands above the whole page. */
export const LayoutPageForm: readonly FieldSpec[] = [{ path: "title", resource: "admin.form.title" }];
