import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { groupedTaskForm, newGroupedTask, taskFields } from "./taskFields";

/** Whatever isn't known as something else can hold tasks: data written as JSON has no builder, or one of any name. */
export const playable = {
  query: "data:any",
  except: ["exercise-", "stretch", "warmup", "assistant"],
  allowClear: true,
};

/** A day of a program: its tasks, and how its card looks. */
export const ProgramDayForm: readonly FieldSpec[] = [
  {
    path: "id",
    resource: "admin.form.contentId",
    kind: FieldKind.DAY_CONTENT,
    config: playable,
  },
  {
    path: "id",
    title: "Played by",
    kind: FieldKind.HELP,
    config: { help: "Members of the groups that the content is visible to, under its “Security”." },
    conditional: { left: "id", op: "exists" },
  },
  { path: "cardImage", resource: "admin.form.cardImage", kind: FieldKind.ATTACHMENT },
  {
    path: "titleGroup",
    kind: FieldKind.GROUPING,
    resource: "admin.form.titleGroup",
    opts: [
      { path: "singleTitle", resource: "admin.form.singleTitle" },
      { path: "groupTitle", resource: "admin.form.groupTitle" },
      { path: "title", title: "Title in a daily series" },
    ],
  },
  {
    path: "single",
    resource: "admin.form.singleTasks",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add new single task" },
    opts: [
      taskFields.image,
      taskFields.variant,
      taskFields.title,
      taskFields.subtitle,
      taskFields.icon,
      taskFields.iconComplete,
    ],
  },
  {
    path: "grouped",
    resource: "admin.form.groupedTasks",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add new group task", template: newGroupedTask },
    opts: groupedTaskForm,
  },
  {
    path: "gradientGroup",
    kind: FieldKind.GROUPING,
    resource: "admin.form.gradientGroup",
    opts: [
      { path: "gradientStart", resource: "admin.form.gradientStart", kind: FieldKind.COLOR },
      { path: "gradientEnd", resource: "admin.form.gradientEnd", kind: FieldKind.COLOR },
    ],
  },
  { path: "cardColor", title: "Card background", kind: FieldKind.COLOR },
];
