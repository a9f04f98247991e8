import { icon } from "../../../admin/frame/icon";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { half } from "../fieldWidths";

const usual = { none: "The usual one", ...half };

/** What tasks are made of, wherever they stand in a program's plan. */
export const taskFields = {
  title: { path: "title", resource: "admin.form.title", config: half },
  subtitle: { path: "subtitle", resource: "admin.form.subtitle", config: half },
  variant: {
    path: "variant",
    resource: "admin.form.variant",
    kind: FieldKind.PLUCK,
    opts: { path: "variants", key: "handle", title: "description" },
    config: { needed: "Needs one of the “Tracking variants”." },
  },
  image: {
    path: "taskImage",
    resource: "admin.form.taskImage",
    kind: FieldKind.ATTACHMENT,
    opts: { icon: true },
  },
  icon: icon("taskIcon", { resource: "admin.form.taskIconOptional", ...usual }),
  iconComplete: icon("taskIconComplete", { resource: "admin.form.taskIconCompleted", ...usual }),
} satisfies Record<string, FieldSpec>;

/** A repeated task begins with one time: without any, the day's card leaves it out. */
export const newGroupedTask = { count: 1 };

/** What is to be done several times, or on some days only. */
export const groupedTaskForm: readonly FieldSpec[] = [
  taskFields.title,
  { path: "count", resource: "admin.form.count", kind: FieldKind.NUMERIC, config: half },
  { ...taskFields.variant, config: { ...taskFields.variant.config, ...half } },
  {
    path: "cronMask",
    resource: "admin.form.cronMask",
    config: {
      ...half,
      help: "Minute and hour (both stay “*”), day of the month, month (0 is January), day of the week (7 is Sunday). “* * * * 1-5” is Monday to Friday.",
    },
  },
  { ...taskFields.image, opts: undefined },
  taskFields.icon,
  taskFields.iconComplete,
];
