import type { FieldConditional } from "../../../ui/forms/FieldConditional";
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { choice } from "../choice";
import { contentFields, isNotSchema, isSchema } from "./contentFields";
import { exerciseListFields } from "./exerciseListFields";
import { timedTaskFields } from "./timedTaskFields";
import { variantsField } from "./variantsField";

const hasExercises = isSchema("exercise-list", "exercise-chooser");
const hasIntro = isNotSchema("direct", "task-chooser");
const isChooser = isSchema("task-chooser");

const shownWhen = (conditional: FieldConditional, ...fields: FieldSpec[]): FieldSpec[] =>
  fields.map((field) => ({ ...field, conditional }));

/** A task that members are guided through. */
export const ProgramEditorForm: readonly FieldSpec[] = [
  contentFields.titles,
  {
    path: "groupingReferences",
    resource: "admin.form.maintenance.references",
    kind: FieldKind.GROUPING,
    opts: [
      contentFields.handle,
      choice("schema", "admin.form.entryType", [
        "direct",
        "lesson",
        "exercise-list",
        "exercise-chooser",
        "task-chooser",
        "message",
        "timed-task",
        "meditation",
      ]),
      {
        ...contentFields.estimatedTime,
        conditional: isSchema("lesson", "exercise-list", "exercise-chooser", "timed-task", "meditation"),
      },
    ],
  },
  ...shownWhen(isChooser, { path: "query", resource: "admin.form.query" }, variantsField, {
    path: "chooser",
    title: "Tabs (without any, each list has one)",
    kind: FieldKind.FIELD_LIST,
    config: { itemLabel: "Add tab" },
    opts: [
      { path: "title", resource: "admin.form.title", config: { className: "w50" } },
      {
        path: "variant",
        title: "List",
        kind: FieldKind.PLUCK,
        opts: { path: ":key.variants", key: ":key" },
        config: { className: "w50" },
      },
    ],
  }),
  ...shownWhen(hasIntro, contentFields.image),
  contentFields.previewImage,
  ...shownWhen(hasIntro, contentFields.introduction),
  ...shownWhen(isSchema("direct", "task-chooser"), contentFields.values),
  ...shownWhen(hasExercises, contentFields.cycle),
  ...timedTaskFields,
  ...shownWhen(hasExercises, contentFields.profile, ...exerciseListFields),
  ...shownWhen(hasIntro, contentFields.start),
];
