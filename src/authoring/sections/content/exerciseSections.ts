import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { BuilderSection } from "../BuilderSection";
import { ExerciseForms } from "./ExerciseForms";

/** Exercises, warm-ups and stretches differ in how they are counted only. */
export const exerciseSections = (
  profileForm: readonly FieldSpec[],
  countUnit: string,
): readonly BuilderSection[] => [
  {
    kind: "home",
    path: ".",
    resource: "admin.form.program.home",
    description: "Members can do it in workouts once a group of theirs has it under “Security”",
    summary: ExerciseForms.exerciseSummary,
  },
  {
    kind: "properties",
    path: "entry",
    resource: "admin.form.program.settings",
    form: ExerciseForms.exerciseForm,
  },
  {
    kind: "array",
    path: "profiles",
    resource: "admin.form.program.profiles",
    description: 'Workouts name the level. Where they name none, it is "default".',
    display: ["level"],
    // Without a unit, members read minutes.
    template: { level: "default", countUnit },
    form: profileForm,
  },
  {
    kind: "object",
    path: "task",
    resource: "admin.form.program.languages",
    display: ["title", ":key"],
    firstKey: "en",
    form: ExerciseForms.exerciseList,
  },
  {
    kind: "array",
    path: "images",
    resource: "admin.form.program.images",
    description: 'Members see the first pictures for "en". An exercise needs them to be played.',
    display: ["lang", "model"],
    template: { lang: "en", model: "model-1" },
    form: ExerciseForms.imageList,
  },
];
