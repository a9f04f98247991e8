import { asElapsed } from "../../core/support/dates/minutesOfDay";
import { mergeDeep } from "../../core/support/documents/mergeDeep";
import { storedNumber } from "../../core/support/numbers/numbers";
import type { ExerciseProfile, WorkoutEntry } from "./ExerciseDocument";

/** A profile whose bounds are numbers in their order. */
type NormalizedProfile = ExerciseProfile & { low: number; high: number };

/** From here on seconds are shown as minutes. */
const mostSeconds = 90;

/** Coaches type "2,5", too, and "3-4", which counts as the lower end. Anything that isn't a number counts as 0. */
export const asNumber = (value: unknown): number =>
  (typeof value === "string"
    ? storedNumber(value.replace(/^(\s*\d[\d.,]*)\s*[-–].*/, "$1"))
    : Number(value)) || 0;
/** Where none are named, it is done once. */
export const setsOf = ({ sets }: ExerciseProfile = {}): number => Math.max(Math.trunc(asNumber(sets)), 1);

/** What the numbers of an exercise mean. */
export const WorkoutData = {
  /** The page's profile with what the workout's entry changes. */
  derivedProfile: (entry?: WorkoutEntry, profile?: ExerciseProfile): ExerciseProfile | undefined =>
    entry?.instance ? mergeDeep(profile ?? {}, entry.instance) : profile,

  /** Only one bound given: both are the same. */
  normalize(profile: ExerciseProfile): NormalizedProfile {
    const [low, high] = [asNumber(profile.low), asNumber(profile.high)].sort((a, b) => a - b) as [
      number,
      number,
    ];
    return { ...profile, low: low || high, high };
  },

  units({ countUnit, high }: ExerciseProfile): string {
    const isOne = asNumber(high) === 1;
    switch (countUnit) {
      case "repetitions":
        return isOne ? "rep" : "reps";
      case "minutes":
        return isOne ? "min" : "mins";
      case "seconds":
        return "secs";
      default:
        return countUnit ?? "mins";
    }
  },

  /** Count and unit: "8-12" and "REPS". An exercise that goes to the limit has no unit. */
  lowHigh(profile: ExerciseProfile): string[] {
    const limit = maxToString(profile);
    if (limit) return [limit];
    const normalized = WorkoutData.normalize(profile);
    const { low, high, countUnit } = normalized;
    const range = (write: (bound: number) => string | number) =>
      high === low || low === 0 ? String(write(high)) : `${write(low)}-${write(high)}`;
    if (countUnit === "seconds" && high > mostSeconds) {
      if (high % 60 === 0) return [range((seconds) => +(seconds / 60).toFixed(2)), "MINS"];
      return [range((seconds) => (seconds > mostSeconds ? asElapsed(seconds) : seconds)), ""];
    }
    return [
      range((bound) => bound),
      WorkoutData.units(normalized)
        .toUpperCase()
        .replace(/[^\p{L}\p{N}]+/gu, " ")
        .trim(),
    ];
  },
};

/** "deep-burn" is "DEEP BURN". */
export function maxToString({ max = "" }: ExerciseProfile): string | undefined {
  return max === "failure" || max === "deep-burn" ? max.toUpperCase().replace("-", " ") : undefined;
}

/** Whether an exercise is done by the clock, and so needs a moment to get ready. */
export const isTimed = ({ countUnit = "", prepTime }: ExerciseProfile): boolean =>
  countUnit === "minutes" || countUnit === "seconds" || asNumber(prepTime) > 0;

export const restsBetweenSets = ({ rest, restType = "" }: ExerciseProfile): boolean =>
  asNumber(rest) > 0 && restType !== "left-right" && restType !== "none";
