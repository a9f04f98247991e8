import type { SoundId } from "../../../core/start/SoundId";
import { asNumber } from "../../workouts/WorkoutData";

/** What the author of a timed task set. Numbers can be texts. */
export type TimedTaskSettings = {
  duration?: number | string;
  /** Anything but "minutes" is seconds. */
  countUnit?: string;
  /** Seconds to get ready, and between the rounds. */
  prep?: number | string;
  rest?: number | string;
  cycles?: number | string;
  cycleLabel?: string;
  /** Seconds of a round after which a sound is heard. */
  checkpoint?: number | string;
} & Partial<Record<TimerCue, SoundId | "none">>;

export type TimerCue = "soundStart" | "soundSet" | "soundFinal" | "soundCheckpoint" | "soundCountdown";

export type TimedStage = { kind: "prep" | "timer" | "rest"; ms: number; cycle: number };

/** More rounds are a slip of the pen. */
const mostCycles = 1000;

const numberOr = (value: number | string | null | undefined, missing: number) =>
  (value ?? "") === "" ? missing : Math.max(asNumber(value), 0);

/** Everything that a timed task goes through, in its order. A round without a length never ends by itself. */
export function timedStages({
  duration,
  countUnit = "minutes",
  prep,
  rest,
  cycles,
}: TimedTaskSettings): TimedStage[] {
  const unit = countUnit === "minutes" ? 60_000 : 1000;
  const round = numberOr(duration, 5) * unit || Number.POSITIVE_INFINITY;
  const ready = numberOr(prep, 3) * 1000;
  const pause = numberOr(rest, 0) * 1000;
  const rounds = Math.min(Math.max(Math.trunc(numberOr(cycles, 1)), 1), mostCycles);
  const stages: TimedStage[] = ready > 0 ? [{ kind: "prep", ms: ready, cycle: 0 }] : [];
  for (let cycle = 1; cycle <= rounds; cycle++) {
    if (cycle > 1 && pause > 0) stages.push({ kind: "rest", ms: pause, cycle });
    stages.push({ kind: "timer", ms: round, cycle });
  }
  return stages;
}

/** Where a time lies: the number of the stage, and the time within it. Past the end there is no stage. */
export function stageAt(stages: readonly TimedStage[], elapsed: number): { index: number; within: number } {
  let within = elapsed;
  for (const [index, { ms }] of stages.entries()) {
    if (within < ms) return { index, within };
    within -= ms;
  }
  return { index: stages.length, within: 0 };
}

/** The last thing to be heard of what lies between two moments: the page may have slept in between. */
export function cueBetween(
  stages: readonly TimedStage[],
  before: number,
  now: number,
  checkpoint = Number.NaN,
): TimerCue | undefined {
  const was = stageAt(stages, before);
  const is = stageAt(stages, now);
  const stage = stages[is.index];
  if (!stage) return was.index < stages.length ? "soundFinal" : undefined;
  if (was.index !== is.index) return stage.kind === "timer" ? "soundStart" : "soundSet";
  const passes = (moment: number) => was.within < moment && is.within >= moment;
  if (stage.kind === "timer") return passes(checkpoint) ? "soundCheckpoint" : undefined;
  return [3000, 2000, 1000].some((left) => passes(stage.ms - left)) ? "soundCountdown" : undefined;
}
