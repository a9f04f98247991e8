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
  /** The choice that this workout was taken from. */
  chooser?: ContentRun;
};

/** Stands between two rounds of a workout. */
export const roundRest = "$rest";

export const getContent = ({ tasks }: ContentDocument, handle?: string): ContentTask | undefined =>
  tasks?.find((task) => task?.handle === handle) ?? undefined;

export function beginRun(preview: ContentTask, schema: ContentSchema): ContentRun {
  return { step: 0, schema, preview, task: withRounds(preview), title: preview.title };
}

function withRounds(task: ContentTask): ContentTask {
  const { entries = [], cycleWorkout, cycleCount, cycleRest } = task;
  const count = Math.trunc(Number(cycleCount)) || 0;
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
  if (schema === "lesson" || schema === "meditation") return 1;
  if (schema === "direct") return -1;
  return schema === "message" || schema === "timed-task" ? 0 : (task.entries?.length ?? 0);
}

/** Goes on with one exercise of a choice: to do it, or past it, to record it at once. */
export function chooseExercise(run: ContentRun, handle: string, isDone: boolean): ContentRun {
  const entries = run.task.entries?.filter((entry) => entry.handle === handle) ?? [];
  return { ...run, task: { ...run.task, entries }, selected: handle, step: isDone ? entries.length + 1 : 1 };
}

/** Plays a workout that was chosen, from its intro. */
export const chooseWorkout = (chooser: ContentRun, option: ContentTask, title: string): ContentRun => ({
  ...beginRun(option, "exercise-selected"),
  title,
  chooser,
});

/** The exercises, warm-ups and stretches of a task, each once. */
export function exerciseHandles({ entries = [], pre = [], post = [] }: ContentTask): string[] {
  const handles = [...entries, ...pre, ...post].map(({ handle }) => handle ?? "");
  return [...new Set(handles)].filter((handle) => handle && !handle.startsWith("$"));
}
