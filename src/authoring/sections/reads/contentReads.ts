import type { AssistantDocument, StoryFrame } from "../../../programs/assistant/AssistantDocument";
import type { ContentTask } from "../../../programs/content/ContentTask";
import type { MeditationContent } from "../../../programs/content/steps/MeditationStep";
import type { TimedTaskSettings } from "../../../programs/content/timer/timedStages";
import type {
  ExerciseAdvice,
  ExerciseDocument,
  ExerciseImages,
  ExerciseProfile,
  ExerciseText,
  WorkoutEntry,
} from "../../../programs/workouts/ExerciseDocument";
import type { FormReads, Read } from "./FormReads";

const task: Read<ContentTask> = {
  handle: true,
  schema: true,
  header: true,
  title: true,
  introduction: true,
  body: true,
  image: true,
  previewImage: true,
  estimatedTime: true,
  start: true,
  values: true,
  entries: true,
  pre: true,
  post: true,
  profile: true,
  cycleWorkout: true,
  cycleCount: true,
  cycleRest: true,
  time: true,
  chooser: true,
  variants: true,
  query: true,
};

const workout: Read<ContentTask> = {
  ...task,
  schema: "all are lists of exercises",
  body: "of other tasks",
  time: "of other tasks",
  values: "of the task that holds it",
  chooser: "of the task that holds it",
  variants: "of the task that holds it",
  query: "of the task that holds it",
};

const time: Read<TimedTaskSettings> = {
  duration: true,
  countUnit: true,
  prep: true,
  rest: true,
  cycles: true,
  cycleLabel: true,
  checkpoint: true,
  soundStart: true,
  soundSet: true,
  soundFinal: true,
  soundCheckpoint: true,
  soundCountdown: true,
};

const entry: Read<WorkoutEntry> = { handle: true, model: true, orNext: true, instance: true };
const support: Read<WorkoutEntry> = {
  ...entry,
  orNext: "of exercises",
  instance: "they are done as their page says",
};

const profile: Read<ExerciseProfile> = {
  level: true,
  sets: true,
  low: true,
  high: true,
  countUnit: true,
  max: true,
  restType: true,
  rest: true,
  prepTime: true,
  weight: "of a workout",
};

const instance: Read<ExerciseProfile> = {
  ...profile,
  level: "the workout names one for all",
  prepTime: "as the exercise's page says",
  weight: true,
};

const supportProfile: Read<ExerciseProfile> = {
  ...profile,
  sets: "done once",
  max: "of exercises",
  rest: "done once",
  prepTime: "begins at once",
};

const text: Read<ExerciseText> = {
  title: true,
  introduction: true,
  body: true,
  equipment: true,
  goodForms: true,
  badForms: true,
  poorForms: true,
};
const advice: Read<ExerciseAdvice> = { title: true, body: true, image: true };
const images: Read<ExerciseImages> = { lang: true, previewImage: true, image: true, slideshow: true };
const exercise: Read<NonNullable<ExerciseDocument["entry"]>> = { kind: true };
const meditation: Read<MeditationContent> = { title: true, time: true, body: "in the Editor mode" };
const frame: Read<StoryFrame> = { message: true, action: true, prompt: true, param: true, tracker: true };
const story: Read<NonNullable<AssistantDocument["settings"]>> = { description: true };

/** Exercises, warm-ups and stretches have the same forms but for their profiles. */
const exerciseReads = (["exercise", "preAndPost"] as const).flatMap((list): FormReads[] => [
  {
    of: `what is trained (${list})`,
    list,
    path: "entry",
    read: exercise,
    // For those who write workouts.
    unread: ["linkedDown", "linkedUp", "tracker"],
  },
  { of: `texts (${list})`, list, path: "task", read: text },
  {
    of: `advice (${list})`,
    list,
    path: "task",
    within: ["goodForms", "badForms", "poorForms"],
    read: advice,
  },
  // Members see the first pictures in English.
  { of: `pictures (${list})`, list, path: "images", read: images, unread: ["model"] },
]);

export const contentReads: readonly FormReads[] = [
  // What admins call the day.
  { of: "a day's content", list: "contentProgram", path: "config", read: {}, unread: ["title"] },
  ...(["contentProgram", "contentMaintenance"] as const).map(
    (list): FormReads => ({ of: `a meditation (${list})`, list, path: "meditation", read: meditation }),
  ),
  { of: "a guided task", list: "contentProgram", path: "tasks", read: task },
  {
    of: "a timed task",
    list: "contentProgram",
    path: "tasks",
    below: "time.",
    read: time,
    unread: ["editable"],
  },
  { of: "a workout's exercises", list: "contentProgram", path: "tasks", within: ["entries"], read: entry },
  {
    of: "how much of an exercise is done",
    list: "contentProgram",
    path: "tasks",
    within: ["entries"],
    below: "instance.",
    read: instance,
  },
  {
    of: "warm-ups and stretches",
    list: "contentProgram",
    path: "tasks",
    within: ["pre", "post"],
    read: support,
  },
  {
    of: "a workout to choose",
    list: "contentMaintenance",
    path: "tasks",
    ofChildren: true,
    read: workout,
    unread: ["time", "values"],
  },
  { of: "an exercise's profiles", list: "exercise", path: "profiles", read: profile },
  { of: "a stretch's profiles", list: "preAndPost", path: "profiles", read: supportProfile },
  ...exerciseReads,
  { of: "a story", list: "assistant", path: "settings", read: story },
  { of: "a story's messages", list: "assistant", path: "story", read: frame },
];
