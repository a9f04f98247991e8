import type { ExercisePage } from "../workouts/exercisePages";
import type { ContentTask } from "./ContentTask";
import type { ContentRun } from "./contentRun";

/** What the screens of a task get. */
export type StepScreenProps = {
  task: ContentTask;
  run: ContentRun;
  /** "new" unless the member looks at something that they did before. */
  status?: string;
  pages: readonly ExercisePage[];
  /** Goes on, or back; `extra` goes into the entry that the task ends with. */
  advance: (steps: number, extra?: object) => void;
};
