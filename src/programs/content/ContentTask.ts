import type { WorkoutEntry } from "../workouts/ExerciseDocument";
import type { MeditationContent } from "./steps/MeditationStep";
import type { TimedTaskSettings } from "./timer/timedStages";

/** How a task runs. "exercise-selected" is an option of a "task-chooser". */
export type ContentSchema =
  | "direct"
  | "lesson"
  | "message"
  | "meditation"
  | "timed-task"
  | "exercise-list"
  | "exercise-chooser"
  | "task-chooser"
  | "exercise-selected";

export type ContentTask = {
  handle?: string;
  schema?: ContentSchema;
  /** Above the screen, in place of `title`. */
  header?: string;
  title?: string;
  introduction?: string;
  body?: string;
  image?: { url?: string };
  previewImage?: { url?: string };
  /** Minutes. */
  estimatedTime?: number | string;
  /** The text of the button that begins. */
  start?: string;
  /** Go into the entry that the task ends with. */
  values?: Record<string, unknown>;

  entries?: WorkoutEntry[];
  /** Warm-ups and stretches. */
  pre?: WorkoutEntry[];
  post?: WorkoutEntry[];
  /** The level at which all exercises are done. */
  profile?: string;
  cycleWorkout?: boolean;
  cycleCount?: number | string;
  /** Seconds. */
  cycleRest?: number | string;

  time?: TimedTaskSettings;

  /** Of a "task-chooser": tabs, and the workouts of each. */
  chooser?: { title?: string; variant: string }[];
  variants?: Record<string, ContentTask[] | undefined>;
  /** Finds what the member did before. */
  query?: string;
};

/** The content of a program's day. */
export type ContentDocument = {
  tasks?: (ContentTask | null)[];
  meditation?: MeditationContent;
};
