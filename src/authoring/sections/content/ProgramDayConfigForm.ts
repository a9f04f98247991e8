import type { FieldSpec } from "../../../ui/forms/FieldSpec";

/** What admins call the day whose tasks a document holds. */
export const ProgramDayConfigForm: readonly FieldSpec[] = [
  { path: "title", resource: "admin.form.program.dayTitle" },
];
