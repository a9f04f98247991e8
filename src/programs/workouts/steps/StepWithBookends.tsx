import { useState } from "react";
import { useProgress } from "../../content/StepPlace";
import type { StepScreenProps } from "../../content/StepScreenProps";
import ChooseOneStep from "./ChooseOneStep";
import ExerciseStepRunner from "./ExerciseStepRunner";
import PrePostStepRunner from "./PrePostStepRunner";
import { placeOfStep } from "./placeOfStep";

/** A workout with its warm-ups before and its stretches after. */
export default function StepWithBookends({ task, run, pages, advance }: StepScreenProps) {
  const { step } = run;
  const entries = task.entries ?? [];
  const progress = useProgress();
  /** The step for which the warm-ups are over. Who goes back to the first exercise warms up again. */
  const [warm, setWarm] = useState(() => (progress?.loadPlace(placeOfStep(step)) ? step : undefined));
  /** How far to go once the stretches are done. */
  const [held, setHeld] = useState<number>();

  if (held !== undefined) {
    return <PrePostStepRunner kind="post" steps={task.post!} pages={pages} onDone={() => advance(held)} />;
  }
  if (step === 1 && warm !== step && task.pre?.length) {
    return <PrePostStepRunner kind="pre" steps={task.pre} pages={pages} onDone={() => setWarm(step)} />;
  }
  const move = (steps: number) => {
    if (step + steps > entries.length && task.post?.length) setHeld(steps);
    else {
      setWarm(undefined);
      advance(steps);
    }
  };
  const props = { task, pages, step, advance: move };
  return entries[step - 1]?.orNext === true ? (
    <ChooseOneStep key={step} {...props} />
  ) : (
    <ExerciseStepRunner {...props} />
  );
}
