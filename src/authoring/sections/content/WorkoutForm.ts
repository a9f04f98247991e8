import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { contentFields, isNotSchema, isSchema } from "./contentFields";
import { exerciseListFields } from "./exerciseListFields";
import { timedTaskFields } from "./timedTaskFields";

const conditional = isNotSchema("direct");

/** One of the workouts that a member can choose from. */
export const WorkoutForm: readonly FieldSpec[] = [
  contentFields.titles,
  {
    path: "groupingReferences",
    resource: "admin.form.maintenance.references",
    kind: FieldKind.GROUPING,
    opts: [contentFields.handle, contentFields.estimatedTime],
  },
  { ...contentFields.image, conditional },
  contentFields.previewImage,
  { ...contentFields.introduction, conditional },
  { ...contentFields.values, conditional: isSchema("direct") },
  contentFields.cycle,
  ...timedTaskFields,
  contentFields.profile,
  ...exerciseListFields,
  { ...contentFields.start, conditional },
];
