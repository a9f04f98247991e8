import type { WorkoutEntry } from "../ExerciseDocument";

/** Under this name the sets of an exercise are kept, or how far its warm-ups or stretches are. */
export const placeOfStep = (kind: "set" | "pre" | "post", step: number, entry?: WorkoutEntry): string =>
  `${kind} ${step} ${entry?.handle}`;
