import { getPath } from "../../core/support/documents/paths";

type Picture = { url?: string };

export type ExerciseAdvice = { title?: string; body?: string; image?: Picture };

/** The texts of an exercise in one language. */
export type ExerciseText = {
  /** What stands in brackets is shown as a subtitle. */
  title?: string;
  introduction?: string;
  body?: string;
  equipment?: string[];
  goodForms?: ExerciseAdvice[];
  poorForms?: ExerciseAdvice[];
  /** The name under which the authoring console stores `poorForms`. */
  badForms?: ExerciseAdvice[];
};

export type ExerciseImages = {
  lang?: string;
  previewImage?: Picture;
  image?: Picture;
  slideshow?: Picture[];
};

/** How much of an exercise is to be done. Documents hold the numbers as texts, too. */
export type ExerciseProfile = {
  level?: string;
  sets?: number | string;
  low?: number | string;
  high?: number | string;
  /** "repetitions", "minutes", "seconds" or any other word; minutes unless given. */
  countUnit?: string;
  /** "failure" or "deep-burn" in place of a count. */
  max?: string;
  /** "seconds": `rest` between the sets; "left-right": each set once a side; "none". */
  restType?: string;
  rest?: number | string;
  /** Seconds to get ready before the first set. */
  prepTime?: number | string;
  /** Kilograms, of "repetitions-weight". */
  weight?: number | string;
};

/** A page of the org's exercises. */
export type ExerciseDocument = {
  task?: Record<string, ExerciseText | undefined>;
  images?: ExerciseImages[];
  profiles?: ExerciseProfile[];
  /** `kind` is the muscle group. */
  entry?: { kind?: string };
};

/** One exercise of a workout. */
export type WorkoutEntry = {
  /** Of the exercise's page; "$rest" is a rest between two rounds. */
  handle?: string;
  model?: string;
  /** This entry and the next one are alternatives. */
  orNext?: boolean;
  /** What differs from the page's own profile. */
  instance?: ExerciseProfile & { _step?: number; _count?: number };
};

const language = "en";
const standardLevel = "default";

export const textOf = (document?: ExerciseDocument): ExerciseText | undefined => document?.task?.[language];

export const withText = (document: ExerciseDocument = {}, text: ExerciseText): ExerciseDocument => ({
  ...document,
  task: { ...document.task, [language]: text },
});

/** The pictures of an exercise. Where the main one is alone, it stands for the others. */
export function imagesOf(document?: ExerciseDocument): ExerciseImages | undefined {
  const images = document?.images?.find(({ lang }) => (lang || language) === language);
  if (!images?.image?.url) return images;
  const { image, previewImage, slideshow } = images;
  return {
    ...images,
    previewImage: previewImage?.url ? previewImage : image,
    slideshow: slideshow?.length ? slideshow : [image],
  };
}

export const profileOf = (document?: ExerciseDocument, level?: string): ExerciseProfile | undefined =>
  document?.profiles?.find((profile) => (profile.level || standardLevel) === (level || standardLevel));

/** What an exercise is called, what its brackets say, and its small picture. */
export function titleParts(document?: ExerciseDocument): {
  title: string;
  subtitle?: string;
  preview?: string;
} {
  const title = textOf(document)?.title ?? "";
  return {
    title: title.replace(/\s?\([^)]*\)/g, ""),
    subtitle: /\(([^)]*)\)/.exec(title)?.[1],
    preview: getPath(imagesOf(document), "previewImage.url") as string | undefined,
  };
}
