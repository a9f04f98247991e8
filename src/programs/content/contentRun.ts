import type { WorkoutEntry } from "../workouts/ExerciseDocument";
import type { ContentDocument, ContentSchema, ContentTask } from "./ContentTask";

/** Where a member stands in a task. */
export type ContentRun = {
  /** 0 is the task's first screen. Past its last screen the task is done. */
  step: number;
  schema: ContentSchema;
  /** With the entries of all rounds. */
  task: ContentTask;
  /** As it was written. */
  preview: ContentTask;
  title?: string;
  /** What the last step adds to the entry that the task ends with. */
  extra?: object;
  /** The handle of the exercise that was chosen. */
  selected?: string;
  /** Which workout was chosen. */
  choice?: WorkoutChoice;
  /** The screen that it was chosen on. */
  chooser?: ContentRun;
};

type Chosen = Pick<ContentRun, "selected" | "choice">;

/** A tab of a "task-chooser", and the place of a workout in it. */
export type WorkoutChoice = { variant: string; index: number };

/** Stands between two rounds of a workout. */
export const roundRest = "$rest";

/** More is a slip of whoever wrote the workout, and would make a list that no phone can hold. */
const mostRounds = 99;

export const roundsOf = ({ cycleCount }: ContentTask): number =>
  Math.min(Math.trunc(Number(cycleCount)) || 0, mostRounds);

export const getContent = ({ tasks }: ContentDocument, handle?: string): ContentTask | undefined =>
  tasks?.find((task) => task?.handle === handle) ?? undefined;

export function beginRun(given: ContentTask, schema: ContentSchema): ContentRun {
  // A lesson can hold the exercises of the workout that it once was.
  const { entries, pre, post, ...others } = given;
  const preview = schema.startsWith("exercise-") ? given : others;
  return { step: 0, schema, preview, task: withRounds(preview), title: preview.title };
}

function withRounds(task: ContentTask): ContentTask {
  const { entries = [], cycleWorkout, cycleRest } = task;
  const count = roundsOf(task);
  if (cycleWorkout !== true || count < 2 || entries.length === 0) return task;
  const rest = (round: number): WorkoutEntry => ({
    handle: roundRest,
    model: "model-1",
    instance: { restType: "seconds", rest: cycleRest, _step: round, _count: count },
  });
  const rounds = Array.from({ length: count - 1 }, (_, index) => [rest(index + 1), ...entries]);
  return { ...task, entries: [...entries, ...rounds.flat()] };
}

/** The steps between the first screen and the end. */
export function lastStep({ schema, task }: ContentRun): number {
  if (schema.startsWith("exercise-")) return task.entries?.length ?? 0;
  if (schema === "direct") return -1;
  return schema === "message" || schema === "timed-task" ? 0 : 1;
}

/** The same exercise or workout was chosen. */
export const isSameChoice = (one: Chosen, other: Chosen): boolean =>
  one.selected === other.selected &&
  one.choice?.variant === other.choice?.variant &&
  one.choice?.index === other.choice?.index;

/** Past the last step: only the entry is to be written. */
export const endRun = (run: ContentRun): ContentRun => ({ ...run, step: lastStep(run) + 1 });

/** Goes on with one exercise of a choice. */
export function chooseExercise(chooser: ContentRun, handle: string): ContentRun {
  const entry = chooser.task.entries?.find((each) => each.handle === handle);
  // The choice is made: the next one is no alternative any more.
  const task = { ...chooser.task, entries: entry && [{ ...entry, orNext: false }] };
  return { ...chooser, task, selected: handle, step: 1, chooser };
}

/** Where a step leads that goes further back than what was chosen. An exercise has no screen of its own before its sets. */
export const chooserBefore = ({ chooser, selected }: ContentRun, step: number): ContentRun | undefined =>
  step < (selected ? 1 : 0) ? chooser : undefined;

/** Plays a workout that was chosen, from its intro. One without exercises can't be played. */
export function chooseWorkout(
  chooser: ContentRun,
  choice: WorkoutChoice,
  title: string,
): ContentRun | undefined {
  const option = chooser.task.variants?.[choice.variant]?.[choice.index];
  if (!option || exerciseHandles(option).length === 0) return undefined;
  return { ...beginRun(option, "exercise-selected"), title, choice, chooser };
}

/** The exercises, warm-ups and stretches of a task, each once. */
export function exerciseHandles({ entries = [], pre = [], post = [] }: ContentTask): string[] {
  const handles = [...entries, ...pre, ...post].map(({ handle }) => handle ?? "");
  return [...new Set(handles)].filter((handle) => handle && !handle.startsWith("$"));
}
