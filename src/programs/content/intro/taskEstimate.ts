import type { WorkoutEntry } from "../../workouts/ExerciseDocument";
import { asNumber, setsOf } from "../../workouts/WorkoutData";
import type { ContentSchema, ContentTask } from "../ContentTask";

const wordsPerMinute = 100;
/** Shorter sets count as a minute with all that belongs to them. */
const shortestSet = 30;

/** Minutes that a task takes, as its author wrote them: "10-15". */
export function taskEstimate(
  { estimatedTime, entries = [], body }: ContentTask,
  schema: ContentSchema,
): number | string {
  if (estimatedTime) return estimatedTime;
  if (schema === "lesson") return Math.round((body ? body.split(" ").length : 0) / wordsPerMinute);
  if (schema !== "exercise-list" && schema !== "exercise-selected") return 0;
  return Math.round(entries.reduce((seconds, entry) => seconds + secondsOf(entry), 0) / 60);
}

function secondsOf({ instance, orNext }: WorkoutEntry): number {
  if (!instance || orNext === true) return 0;
  const low = Math.trunc(asNumber(instance.low));
  return ((low < shortestSet ? 60 : low) + Math.trunc(asNumber(instance.rest))) * setsOf(instance);
}
