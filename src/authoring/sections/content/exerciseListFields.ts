/*
 * Builds the three lists of a workout: its exercises, the stretches after them and the warm-ups
 * before them. Rows in each list start with the same preview, picker and model, and the preview
 * has the path of the picker, so it follows the chosen handle. Exercises add fields under
 * "instance", which change the profile for this workout alone. Each list states its kind twice,
 * once for the picker and once for the search, and the two must agree or they would offer
 * different entries.
 */
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { ExerciseOptions } from "../../../ui/forms/structured/ExercisePickerDialog";
import { third } from "../fieldWidths";
import { countUnits, maxField, restTypeField } from "./countChoices";

/**
 * Serves both as a choice of unit and as the value on which the weight field depends, so the two
 * can't drift apart. It is not among the shared units, and the profiles of an exercise therefore
 * don't offer it.
 */
const withWeight = "repetitions-weight";

/** A field of what a workout changes in the exercise's own profile. */
const ofInstance = (field: FieldSpec): FieldSpec => ({
  ...field,
  path: `instance.${field.path}`,
  config: { ...field.config, ...third },
});

/** One of those whose classification begins like this. */
const handleFields = (classification: string): readonly FieldSpec[] => [
  {
    path: "handle",
    title: "Preview",
    kind: FieldKind.LAYOUT_PREVIEW,
    config: {
      show: [
        {
          field: "images",
          path: "previewImage",
          as: "imageList",
          missing: "Without images for “en” it can't be played.",
        },
        { field: "task.en.title", as: "text", missing: "Without a title for “en” it can't be played." },
      ],
    },
  },
  {
    path: "handle",
    resource: "admin.form.exercise.handle",
    kind: FieldKind.LAYOUTS,
    config: { className: "w66", property: "handle", classification },
  },
  { path: "model", resource: "admin.form.exercise.model", config: third },
];

/**
 * The paths are written as in a profile and get their prefix later: "low" becomes "instance.low".
 * That step merges the configs, so the dropdowns keep their capitals while they take the common
 * width.
 */
const instanceFields: readonly FieldSpec[] = [
  { path: "low", resource: "admin.form.instance.low" },
  { path: "high", resource: "admin.form.instance.high" },
  {
    path: "countUnit",
    resource: "admin.form.time.countUnit",
    kind: FieldKind.DROPDOWN,
    opts: [...countUnits, withWeight],
    config: { transform: "capitalize" },
  },
  maxField(),
  { path: "sets", resource: "admin.form.instance.sets" },
  restTypeField("seconds"),
  { path: "rest", resource: "admin.form.instance.rest" },
];

/**
 * The weight field is written out with full paths because the step that adds the prefix changes a
 * field's path but not its condition. Put among the fields above, a condition on "countUnit" would
 * look in the entry instead of in "instance". "orNext" also stays outside, as it belongs to the
 * entry itself.
 */
const exerciseFields: readonly FieldSpec[] = [
  ...handleFields("exercise-"),
  ...instanceFields.map(ofInstance),
  { path: "orNext", resource: "admin.form.orNext", kind: FieldKind.BOOLEAN, default: false, config: third },
  {
    path: "instance.weight",
    resource: "admin.form.instance.weight",
    config: third,
    conditional: { left: "instance.countUnit", right: [withWeight] },
  },
];

/** How the search finds exercises, warm-ups and stretches, and what it shows of them. */
const searched = (prefix: string, more?: ExerciseOptions): ExerciseOptions => ({
  prefix,
  instanceArray: "profiles",
  previewImage: ["images", "previewImage.url"],
  ...more,
});

/** The exercises of a workout, and what goes before and after them. */
export const exerciseListFields: readonly FieldSpec[] = [
  {
    path: "entries",
    resource: "admin.form.maintenance.entries",
    kind: FieldKind.FIELD_LIST,
    opts: exerciseFields,
    config: {
      itemLabel: "Add new exercise",
      itemAction: "search",
      itemVerify: "search",
      options: searched("exercise-", { previewText: "task.en.body", fields: ["task.en.equipment"] }),
    },
  },
  {
    path: "post",
    resource: "admin.form.maintenance.post",
    kind: FieldKind.FIELD_LIST,
    opts: handleFields("stretch"),
    config: { itemLabel: "Add new stretch", itemAction: "search", options: searched("stretch") },
  },
  {
    path: "pre",
    resource: "admin.form.maintenance.pre",
    kind: FieldKind.FIELD_LIST,
    opts: handleFields("warmup"),
    config: { itemLabel: "Add new warmup", itemAction: "search", options: searched("warmup") },
  },
];
