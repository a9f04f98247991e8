/*
 * Shows one step of a workout: the warm-ups before the first exercise, then the exercise or a
 * choice of alternatives, and the stretches after the last one. Stretching is looked at first,
 * then warming up, and the exercise gets what is left. Saved places decide on mount which part is
 * taken up again. Moves of the exercise go through a function here before they reach the caller's
 * advance.
 */
import { useState } from "react";
import { useProgress } from "../../content/ProgressContext";
import type { StepScreenProps } from "../../content/StepScreenProps";
import { textOf, type WorkoutEntry } from "../ExerciseDocument";
import { exerciseOf } from "../exercisePages";
import { stepBefore } from "./alternatives";
import ChooseOneStep from "./ChooseOneStep";
import ExerciseStepRunner from "./ExerciseStepRunner";
import PrePostStepRunner from "./PrePostStepRunner";
import { placeOfStep } from "./placeOfStep";

/** A workout with its warm-ups before and its stretches after. */
export default function StepWithBookends({ task, run, pages, advance }: StepScreenProps) {
  const { step } = run;
  const isChosen = run.chooser !== undefined;
  const { entries = [] } = task;
  /** Nobody can warm up with a page that isn't there. */
  const readable = (supports: WorkoutEntry[] = []) =>
    supports.filter((entry) => textOf(exerciseOf(pages, entry)));
  const pre = readable(task.pre);
  const post = readable(task.post);
  const progress = useProgress();
  const before = placeOfStep("pre", 1, entries[0]);
  const after = placeOfStep("post", entries.length, entries.at(-1));
  /** Who goes back to the first exercise warms up again. */
  const [isWarm, setWarm] = useState(() => {
    // Finished warm-ups are kept as their count, so 2 of 2 means warm. A kept set of some entry
    // proves it as well.
    const warmedUp = progress?.loadPlace<{ step: number }>(before)?.step === pre.length;
    return (
      warmedUp || entries.some((entry, index) => progress?.loadPlace(placeOfStep("set", index + 1, entry)))
    );
  });
  const [isStretching, setStretching] = useState(() => progress?.loadPlace(after) !== undefined);

  // The step doesn't change while stretching, so the way out is counted from it: in step 3 of 4
  // entries it is 4 + 1 - 3 = 2, just past the end.
  if (isStretching && post.length > 0) {
    return (
      <PrePostStepRunner
        key={after}
        kind="post"
        steps={post}
        pages={pages}
        place={after}
        onDone={() => advance(entries.length + 1 - step)}
      />
    );
  }
  if (step === 1 && !isWarm && pre.length > 0) {
    return (
      <PrePostStepRunner
        key={before}
        kind="pre"
        steps={pre}
        pages={pages}
        place={before}
        onBack={isChosen ? () => advance(-1) : undefined}
        onDone={() => {
          progress?.savePlace(before, { step: pre.length });
          setWarm(true);
        }}
      />
    );
  }
  const move = (steps: number) => {
    // A move back is negative. From step 5, with entries 2 and 3 marked orNext, stepBefore gives
    // 2, so advance gets -3.
    if (step + steps <= entries.length) {
      progress?.clearPlace();
      setWarm(false);
      advance(steps < 0 ? stepBefore(entries, step) - step : steps);
    } else if (post.length > 0) {
      // Kept before the state changes, so that a later mount finds this place and opens the
      // stretches again.
      progress?.savePlace(after, { step: 0 });
      setStretching(true);
    } else advance(steps);
  };
  const props = { task, pages, step, canLeave: step > 1 || isChosen, advance: move };
  return entries[step - 1]?.orNext === true ? (
    <ChooseOneStep key={step} {...props} />
  ) : (
    <ExerciseStepRunner {...props} />
  );
}
