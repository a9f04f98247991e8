import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { contentFields, introFields } from "./contentFields";
import { exerciseListFields } from "./exerciseListFields";
import { timedTaskFields } from "./timedTaskFields";

/** For the few workouts whose JSON says that they are another kind of task. */
const ifSchema = (schema: string, fields: readonly FieldSpec[]) =>
  fields.map((field) => ({ ...field, conditional: { left: "schema", right: [schema] } }));

/** One of the workouts that a member can choose from. */
export const WorkoutForm: readonly FieldSpec[] = [
  contentFields.titles,
  contentFields.handle,
  contentFields.estimatedTime,
  ...introFields,
  ...ifSchema("direct", [contentFields.values]),
  contentFields.cycle,
  ...ifSchema("timed-task", timedTaskFields),
  contentFields.profile,
  ...exerciseListFields,
  contentFields.start,
];
