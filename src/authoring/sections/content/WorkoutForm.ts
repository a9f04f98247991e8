import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import { contentFields, introFields } from "./contentFields";
import { exerciseListFields } from "./exerciseListFields";

/** One of the workouts that a member can choose from. */
export const WorkoutForm: readonly FieldSpec[] = [
  contentFields.titles,
  contentFields.handle,
  contentFields.estimatedTime,
  ...introFields,
  contentFields.cycle,
  contentFields.profile,
  ...exerciseListFields,
  contentFields.start,
];
