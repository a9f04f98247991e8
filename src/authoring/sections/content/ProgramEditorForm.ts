/*
 * Puts together the form of a guided task: titles and handle first, then a choice of kind that
 * decides which fields follow. The value of "schema" selects one entry of the kinds, and the empty
 * key stands for a task that has no kind yet. As the choice has the path ".", the fields of a kind
 * lie in the task itself, beside "schema". Most pieces are shared with the form for workouts, so a
 * change to them shows in both.
 */
import { FieldKind } from "../../../ui/forms/FieldKind";
import type { FieldSpec } from "../../../ui/forms/FieldSpec";
import type { EntryKinds } from "../../../ui/forms/structured/entryKinds";
import { half } from "../fieldWidths";
import { contentFields, introFields } from "./contentFields";
import { exerciseListFields } from "./exerciseListFields";
import { timedTaskFields } from "./timedTaskFields";
import { variantsField } from "./variantsField";

/**
 * These are the shared objects themselves, not copies. The form below therefore spreads the handle
 * and its config into new objects to add a help text: the width from the shared config stays, and
 * the workout form doesn't get the text.
 */
const { handle, estimatedTime, body, values, cycle, profile, start } = contentFields;

/**
 * Exercise lists and exercise choosers use this one array, so a field added here appears for both
 * kinds. To let them differ, give one of them an array of its own.
 */
const exercises = [estimatedTime, ...introFields, cycle, profile, ...exerciseListFields, start];

/** How a task can run, with what members see or get of each. */
const taskKinds = {
  "": { resource: "label.not-set", form: [...introFields, start] },
  direct: { title: "Direct", form: [values] },
  lesson: { title: "Lesson", form: [estimatedTime, ...introFields, start, body] },
  "exercise-list": { title: "Exercise list", form: exercises },
  "exercise-chooser": { title: "Exercise chooser", form: exercises },
  "task-chooser": {
    title: "Task chooser",
    form: [
      { path: "query", resource: "admin.form.query" },
      variantsField,
      {
        path: "chooser",
        title: "Tabs (without any, each list has one)",
        kind: FieldKind.FIELD_LIST,
        config: { itemLabel: "Add tab" },
        opts: [
          { path: "title", resource: "admin.form.title", config: half },
          {
            path: "variant",
            title: "List",
            kind: FieldKind.PLUCK,
            opts: { path: ":key.variants", key: ":key" },
            config: half,
          },
        ],
      },
      values,
    ],
  },
  message: { title: "Message", form: [...introFields, start, body] },
  "timed-task": {
    title: "Timed task",
    form: [estimatedTime, ...introFields, ...timedTaskFields, start, body],
  },
  meditation: { title: "Meditation", form: [estimatedTime, ...introFields, start] },
} satisfies EntryKinds;

/** A task that members are guided through. */
export const ProgramEditorForm: readonly FieldSpec[] = [
  contentFields.titles,
  { ...handle, config: { ...handle.config, help: "Programs name the task by it." } },
  {
    path: ".",
    resource: "admin.form.entryType",
    kind: FieldKind.KIND,
    opts: { path: "schema", kinds: taskKinds },
    config: { className: "w33", needed: "Without one, members can't open the task." },
  },
];
