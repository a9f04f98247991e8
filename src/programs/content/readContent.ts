import { flag, listOf, mapOf, record, type Shape, text } from "../../core/support/documentShape";
import { workoutEntries } from "../workouts/exercisePages";
import type { ContentDocument, ContentSchema, ContentTask } from "./ContentTask";
import type { MeditationContent } from "./steps/MeditationStep";

const picture = record<{ url?: string }>({ url: text });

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
  cycleRest: text,
  time: record<object>({}),
  chooser: listOf(record<{ title?: string; variant?: string }>({ title: text, variant: text })),
  variants: mapOf(listOf((value, place) => contentTask(value, place))),
  query: text,
});

const contentDocument = record<ContentDocument>({
  tasks: listOf(contentTask),
  meditation: record<MeditationContent>({ title: text, body: text, time: text }),
});

/** What can't be read of a day's tasks is left out, and never the whole day. */
export const readContent = (document: unknown): ContentDocument => contentDocument(document, "content") ?? {};
