import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";

/** What tasks are made of, wherever they stand in a program's plan. */
export const taskFields = {
  title: { path: "title", resource: "admin.form.title" },
  subtitle: { path: "subtitle", resource: "admin.form.subtitle" },
  variant: {
    path: "variant",
    resource: "admin.form.variant",
    kind: FieldKind.PLUCK,
    opts: { path: "variants", key: "handle" },
  },
  image: {
    path: "taskImage",
    resource: "admin.form.taskImage",
    kind: FieldKind.ATTACHMENT,
    opts: { entity: "org", icon: true },
  },
  icon: { path: "taskIcon", resource: "admin.form.taskIconOptional" },
  iconComplete: { path: "taskIconComplete", resource: "admin.form.taskIconCompleted" },
} satisfies Record<string, FieldSpec>;

/** What is to be done several times, or on some days only. */
export const groupedTaskForm: readonly FieldSpec[] = [
  taskFields.title,
  { path: "count", resource: "admin.form.count", kind: FieldKind.NUMERIC },
  taskFields.variant,
  { path: "cronMask", resource: "admin.form.cronMask" },
  { ...taskFields.image, opts: { entity: "org" } },
  taskFields.icon,
  taskFields.iconComplete,
];
