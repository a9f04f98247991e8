import { useEffect } from "react";
import { SoundId } from "../../../core/start/SoundId";
import { Sounds } from "../../../core/start/Sounds";
import { say } from "../../../locales/say";
import { placeBefore } from "../../../ui/layout/thrownPage";
import { roundRest } from "../../content/contentRun";
import type { StepScreenProps } from "../../content/StepScreenProps";
import ExerciseStep from "./ExerciseStep";
import RoundRest from "./RoundRest";

export type ExerciseStepRunnerProps = Pick<StepScreenProps, "task" | "pages" | "advance"> & {
  /** The first entry is 1. */
  step: number;
  /** There is something before the first set: another exercise, or what this one was chosen from. */
  canLeave: boolean;
  /** Of a chosen exercise: the alternatives that follow it. */
  skip?: number;
};

/** Plays the entries of a workout, one after the other. */
export default function ExerciseStepRunner(props: ExerciseStepRunnerProps) {
  const { task, step } = props;
  useEffect(() => {
    // Whoever comes back to the page that their phone threw away has begun before.
    if (!placeBefore("task")) Sounds.playMediaUniversal(SoundId.Start);
  }, []);
  const entry = task.entries?.[step - 1];
  if (!entry) return say("workout.no-task", "No task");
  return entry.handle === roundRest ? (
    <RoundRest key={step} {...props} entry={entry} />
  ) : (
    <ExerciseStep key={step} {...props} entry={entry} />
  );
}
