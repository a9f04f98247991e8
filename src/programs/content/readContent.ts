import type { SoundId } from "../../core/start/SoundId";
import {
  filledText,
  flag,
  listOf,
  mapOf,
  needing,
  record,
  type Shape,
  text,
} from "../../core/support/documents/documentShape";
import { workoutEntries } from "../workouts/exercisePages";
import type { ContentDocument, ContentSchema, ContentTask } from "./ContentTask";
import type { MeditationContent } from "./steps/MeditationStep";
import type { TimedTaskSettings } from "./timer/timedStages";

const picture = record<{ url?: string }>({ url: text });

const sound = text as Shape<SoundId>;

const timedTask = record<TimedTaskSettings>({
  duration: text,
  countUnit: text,
  prep: text,
  rest: text,
  cycles: text,
  cycleLabel: text,
  checkpoint: text,
  soundStart: sound,
  soundSet: sound,
  soundFinal: sound,
  soundCheckpoint: sound,
  soundCountdown: sound,
});

const contentTask: Shape<ContentTask> = record<ContentTask>({
  handle: text,
  schema: text as Shape<ContentSchema>,
  header: text,
  title: text,
  introduction: text,
  body: text,
  image: picture,
  previewImage: picture,
  estimatedTime: text,
  start: text,
  values: record({}),
  entries: workoutEntries,
  pre: workoutEntries,
  post: workoutEntries,
  profile: text,
  cycleWorkout: flag,
  cycleCount: text,
  cycleRest: filledText,
  time: timedTask,
  chooser: listOf(needing("variant", record({ title: text, variant: filledText }))),
  variants: mapOf(listOf((value, place) => contentTask(value, place))),
  query: text,
});

const contentDocument = record<ContentDocument>({
  tasks: listOf(contentTask),
  meditation: record<MeditationContent>({ title: text, body: text, time: text }),
});

/** What can't be read of a day's tasks is left out, and never the whole day. */
export const readContent = (document: unknown): ContentDocument => contentDocument(document, "content") ?? {};
