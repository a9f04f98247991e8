import type { ExerciseProfile } from "../ExerciseDocument";
import { asNumber, isTimed, maxToString, restsBetweenSets, setsOf, WorkoutData } from "../WorkoutData";

/** Where somebody stands in an exercise. */
export type SetState = {
  /** Sets done. */
  set: number;
  /** Getting ready for the next set, or resting before it. */
  rest: boolean;
  /** The left side of the set is done. */
  half: boolean;
  /** Milliseconds of the set or the rest that were over when the member left it. */
  elapsed?: number;
};

type SetPhase = {
  kind: "prep" | "set" | "rest";
  /** Of the set that is done or comes next. */
  number: number;
  /** Seconds, or a count that a tap ends. */
  duration: number;
  checkpoint: number;
  display: string;
  timer: boolean;
  autoStart: boolean;
  prep: boolean;
};

const usualPrepTime = 4;

/** Kept of an exercise that was chosen and not begun. */
export const beforeFirstSet: SetState = { set: 0, rest: false, half: false };

/** What is done by the clock begins with a moment to get ready. */
export const firstSet = (profile: ExerciseProfile): SetState => ({
  set: 0,
  rest: isTimed(profile),
  half: false,
});

/** To another set. Where there is no rest, it begins at once. The current one goes on. */
export const jumpTo = (set: number, state: SetState, profile: ExerciseProfile): SetState =>
  set === state.set ? state : { set, rest: state.rest && restsBetweenSets(profile), half: false };

/** Goes on in the middle of a set or a rest. Where it had only begun, there is a moment to get ready. */
export function resumeSet(profile: ExerciseProfile, left: SetState = beforeFirstSet): SetState {
  const set = Math.min(left.set, setsOf(profile) - 1);
  if (left.half || left.elapsed) return { ...left, set };
  return set > 0 ? { set, rest: left.rest || isTimed(profile), half: false } : firstSet(profile);
}

/** What follows when a set, a rest or the preparation is over; nothing when the exercise is done. */
export function afterPhase({ set, rest }: SetState, profile: ExerciseProfile): SetState | undefined {
  const done = rest ? set : set + 1;
  if (!rest && done >= setsOf(profile)) return undefined;
  return { set: done, rest: !rest && restsBetweenSets(profile), half: false };
}

/** One set back; nothing before the first one. */
export function beforeSet({ set }: SetState, profile: ExerciseProfile): SetState | undefined {
  if (set === 0) return undefined;
  return set === 1 ? firstSet(profile) : { set: set - 1, rest: restsBetweenSets(profile), half: false };
}

/** The next exercise is announced when the last set comes. */
export function isLastSet({ set }: SetState, profile: ExerciseProfile): boolean {
  const sets = setsOf(profile);
  return set + 1 >= sets || (set === 0 && (isTimed(profile) ? 1 : 2) >= sets);
}

export function phaseOf({ set, rest }: SetState, profile: ExerciseProfile): SetPhase {
  const { low, high, countUnit = "" } = WorkoutData.normalize(profile);
  const unit = countUnit === "minutes" ? 60 : 1;
  const [least, most] = [low * unit, high * unit];
  // To the limit, without a time: a tap ends it.
  const isClock = (countUnit === "minutes" || countUnit === "seconds") && most > 0;
  const count = least === most ? String(most || "") : `${least}-${most}`;
  const display = maxToString(profile) ?? count;
  const number = Math.min(set + 1, setsOf(profile));
  const countdown = (kind: "prep" | "rest", seconds: number, autoStart: boolean): SetPhase => ({
    ...{ kind, number, duration: seconds, checkpoint: seconds, display, autoStart },
    timer: true,
    prep: true,
  });
  if (rest && set > 0 && restsBetweenSets(profile)) return countdown("rest", asNumber(profile.rest), true);
  if (rest && isTimed(profile)) {
    return countdown("prep", Math.trunc(asNumber(profile.prepTime)) || usualPrepTime, false);
  }
  return {
    kind: "set",
    number,
    duration: most,
    checkpoint: least,
    display,
    timer: isClock,
    autoStart: isClock,
    prep: false,
  };
}

/** Of the whole workout, in percent. */
export function calcCompleted(step: number, set: number, sets: number, rawCount: number): number {
  return Math.round((100 * (step - 1 + (sets ? Math.min(set / sets, 1) : 0))) / rawCount);
}
