import type { WorkoutEntry } from "../ExerciseDocument";

/** The entry of a step with those that can be done in its place. */
export function alternativesFrom(entries: readonly WorkoutEntry[], step: number): WorkoutEntry[] {
  const rest = entries.slice(step - 1);
  const last = rest.findIndex(({ orNext }) => orNext !== true);
  return last < 0 ? rest : rest.slice(0, last + 1);
}

/** The way back leads to all alternatives, and not to the last one, which may not have been chosen. */
export function stepBefore(entries: readonly WorkoutEntry[], step: number): number {
  let before = step - 1;
  while (entries[before - 2]?.orNext === true) before--;
  return before;
}
