/*
 * Keeps one specification for each field that guided tasks and workouts share, from which their
 * forms pick what they need. The objects are used by reference, so a form that wants a variation
 * spreads a field into a new object, as the workout form does to add a condition. The check by
 * "satisfies" keeps the exact shape of each field, which lets other code reach into the config of
 * the handle without testing whether it is there. The intro fields are drawn from the same record
 * and must be declared after it.
 */
import type { FieldConditional } from "../../../ui/forms/FieldConditional";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { third } from "../fieldWidths";

/**
 * Ties the count and the rest of a cycle to the switch beside them. The switch is named without
 * "cycleInfo", since the path of a group is not part of the path of its fields. The comparison is
 * with the boolean true, so the switch's default of false doesn't match.
 */
const whileCycling: FieldConditional = { left: "cycleWorkout", right: [true], action: "disable" };

/** What tasks and workouts to choose have in common. */
export const contentFields = {
  titles: {
    path: "groupingTitle",
    resource: "admin.form.maintenance.groupingTitle",
    kind: FieldKind.GROUPING,
    opts: [
      { path: "header", resource: "admin.form.header" },
      { path: "title", resource: "admin.form.title", config: { className: "entry-title" } },
    ],
  },
  handle: { path: "handle", resource: "admin.form.handle", config: third },
  estimatedTime: { path: "estimatedTime", resource: "admin.form.estimatedTime", config: third },
  image: { path: "image", resource: "admin.form.maintenance.image", kind: FieldKind.ATTACHMENT },
  /** Older documents have the picture of a workout's card apart. */
  previewImage: {
    path: "previewImage",
    title: "Picture of its card",
    kind: FieldKind.ATTACHMENT,
    conditional: { left: "previewImage", op: "exists" },
  },
  introduction: {
    path: "introduction",
    resource: "admin.form.maintenance.introduction",
    kind: FieldKind.BLOCK,
    config: { rows: 3, maxRows: 6 },
  },
  body: {
    path: "body",
    title: "Text",
    kind: FieldKind.HELP,
    config: { help: "What members read is written under “Editor”, above." },
  },
  values: {
    path: "values",
    resource: "admin.form.maintenance.values",
    kind: FieldKind.JSON,
    default: {},
    config: { height: 120 },
  },
  cycle: {
    path: "cycleInfo",
    resource: "admin.form.maintenance.cycle",
    kind: FieldKind.GROUPING,
    opts: [
      { path: "cycleWorkout", resource: "admin.form.cycleWorkout", kind: FieldKind.BOOLEAN, default: false },
      { path: "cycleCount", resource: "admin.form.cycleCount", conditional: whileCycling },
      { path: "cycleRest", resource: "admin.form.cycleRest", conditional: whileCycling },
    ],
  },
  profile: {
    path: "profile",
    resource: "admin.form.maintenance.profile",
    default: "default",
    config: { help: "Of the exercises that inherit theirs. One without this profile can't be played." },
  },
  start: { path: "start", resource: "admin.form.maintenance.start" },
} satisfies Record<string, FieldSpec>;

/** What a task says before it begins. */
export const introFields: readonly FieldSpec[] = [
  contentFields.image,
  contentFields.previewImage,
  contentFields.introduction,
];
