import { useState } from "react";
import { useProgress } from "../../content/StepPlace";
import { imagesOf, profileOf, textOf, type WorkoutEntry } from "../ExerciseDocument";
import { isTimed, setsOf, WorkoutData } from "../WorkoutData";
import type { ExerciseStepRunnerProps } from "./ExerciseStepRunner";
import { placeOfStep } from "./placeOfStep";
import SetTimer from "./SetTimer";
import { afterPhase, beforeSet, calcCompleted, firstSet, isLastSet, type SetState } from "./setPhase";
import UpNext from "./UpNext";
import { useMovingOn } from "./useMovingOn";
import WorkoutStep from "./WorkoutStep";

/** The sets of one exercise and the rests between them. */
export default function ExerciseStep(props: ExerciseStepRunnerProps & { entry: WorkoutEntry }) {
  const { entry, task, pages, step, skip = 0, advance } = props;
  const document = pages.find(({ handle }) => handle === entry.handle)?.page;
  const level = profileOf(document, task.profile);
  if (!document || !textOf(document) || !level) return "No workout or profile";
  if (!imagesOf(document)) return "Bad image information";

  const following = task.entries![step + skip];
  const next = pages.find(({ handle }) => handle === following?.handle)?.page;
  const profile = WorkoutData.derivedProfile(entry, level)!;
  const remaining = task.entries!.filter(({ orNext }) => orNext !== true).length - step + 1;
  return <Sets {...{ document, profile, next, remaining, step, advance }} rawCount={task.entries!.length} />;
}

type SetsProps = Pick<ExerciseStepRunnerProps, "step" | "advance"> & {
  document: Parameters<typeof textOf>[0] & object;
  profile: NonNullable<ReturnType<typeof profileOf>>;
  next: Parameters<typeof textOf>[0];
  remaining: number;
  rawCount: number;
};

function Sets({ document, profile, next, remaining, rawCount, step, advance }: SetsProps) {
  const progress = useProgress();
  const place = placeOfStep(step);
  const [state, setState] = useState<SetState>(() => resumed(profile, progress?.loadPlace<SetState>(place)));
  const [advanceRight, setAdvanceRight] = useState(false);
  const [isWaiting, finish] = useMovingOn(() => advance(1));
  const sets = setsOf(profile);

  const go = (to: SetState) => {
    setState(to);
    setAdvanceRight(false);
    progress?.savePlace(place, to);
  };
  const nextSet = (): boolean => {
    if (isWaiting) return false;
    const following = afterPhase(state, profile);
    if (following) go(following);
    else finish();
    return following !== undefined;
  };
  const nextClick = () => {
    const isLeftSide = profile.restType === "left-right" && !state.half && !state.rest;
    if (isLeftSide) setAdvanceRight(true);
    else nextSet();
  };
  const priorSet = () => {
    const before = beforeSet(state, profile);
    if (before) go(before);
    else advance(-1);
  };

  return (
    <WorkoutStep
      {...{ document, profile, state, isWaiting, priorSet, nextClick }}
      completed={calcCompleted(step, state.set, sets, rawCount)}
      isFirst={step === 1}
      jump={(set) => go({ ...state, set })}
      timer={
        <SetTimer
          {...{ step, state, profile, advanceRight }}
          onNext={nextSet}
          markHalf={() => setState({ ...state, half: true })}
        />
      }
      upNext={next && isLastSet(state, profile) && <UpNext document={next} remaining={remaining} />}
    />
  );
}

/** Somebody who comes back gets a moment to get ready. */
function resumed(profile: Parameters<typeof firstSet>[0], left?: SetState): SetState {
  if (!left || left.set >= setsOf(profile)) return firstSet(profile);
  return left.set === 0 ? firstSet(profile) : { ...left, rest: left.rest && !isTimed(profile), half: false };
}
