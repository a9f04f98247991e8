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
import { safeParse } from "../../core/support/documents/safeParse";
import { LayoutLoader, type LayoutRecord } from "../../pages/layouts/LayoutLoader";
import {
  type ExerciseAdvice,
  type ExerciseDocument,
  type ExerciseImages,
  type ExerciseProfile,
  type ExerciseText,
  textOf,
  type WorkoutEntry,
  withText,
} from "./ExerciseDocument";

export type ExercisePage = LayoutRecord & { page?: ExerciseDocument };

type Instance = NonNullable<WorkoutEntry["instance"]>;

const picture = record<{ url?: string }>({ url: text });
const advice = listOf(record<ExerciseAdvice>({ title: text, body: text, image: picture }));

const profile = record<ExerciseProfile>({
  level: filledText,
  sets: filledText,
  low: text,
  high: text,
  countUnit: filledText,
  max: filledText,
  restType: filledText,
  rest: text,
  prepTime: filledText,
  weight: filledText,
});

/** An emptied rest is none, and one bound alone is the whole count. Only where both are empty, the page's count holds. */
const instance: Shape<Instance> = (value, place) => {
  const read = profile(value, place);
  if (!read || read.low || read.high) return read;
  const { low, high, ...others } = read;
  return others;
};

/** An entry that names no exercise is none. */
export const workoutEntries = listOf(
  needing("handle", record<WorkoutEntry>({ handle: text, model: text, orNext: flag, instance })),
);

const exerciseDocument = record<ExerciseDocument>({
  task: mapOf(
    record<ExerciseText>({
      title: text,
      introduction: text,
      body: text,
      equipment: listOf(text),
      goodForms: advice,
      poorForms: advice,
      badForms: advice,
    }),
  ),
  images: listOf(
    record<ExerciseImages>({ lang: text, previewImage: picture, image: picture, slideshow: listOf(picture) }),
  ),
  profiles: listOf(profile),
  entry: record<{ kind?: string }>({ kind: text }),
});

/** What can't be read of an exercise is left out, and never the whole workout. */
export const readExercise = (document?: string | null, name = "exercise"): ExerciseDocument | undefined =>
  exerciseDocument(safeParse(document), name);

/** Finds exercises by their handles. */
export async function loadExercisePages(handles: readonly string[]): Promise<ExercisePage[]> {
  if (handles.length === 0) return [];
  const { data } = await new LayoutLoader().list({ query: `given [${handles}]` });
  return (data.layouts ?? []).map((layout) => ({
    ...layout,
    page: named(readExercise(layout.document, layout.handle ?? undefined), layout.name),
  }));
}

/** An exercise whose texts are still to be written is called as its record is. */
function named(page: ExerciseDocument | undefined, name?: string | null): ExerciseDocument | undefined {
  const text = textOf(page);
  return text?.title || !name ? page : withText(page, { ...text, title: name });
}

export const exerciseOf = (
  pages: readonly ExercisePage[],
  entry?: WorkoutEntry,
): ExerciseDocument | undefined => pages.find(({ handle }) => handle === entry?.handle)?.page;
