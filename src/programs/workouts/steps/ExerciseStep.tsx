import { useState } from "react";
import { roundRest } from "../../content/contentRun";
import { useProgress } from "../../content/ProgressContext";
import { usePlaceKeeper } from "../../content/timer/usePlaceKeeper";
import {
  type ExerciseDocument,
  type ExerciseProfile,
  imagesOf,
  profileOf,
  textOf,
  type WorkoutEntry,
} from "../ExerciseDocument";
import { exerciseOf } from "../exercisePages";
import { setsOf, WorkoutData } from "../WorkoutData";
import type { ExerciseStepRunnerProps } from "./ExerciseStepRunner";
import { placeOfStep } from "./placeOfStep";
import SetTimer from "./SetTimer";
import {
  afterPhase,
  beforeSet,
  calcCompleted,
  isLastSet,
  jumpTo,
  resumeSet,
  type SetState,
} from "./setPhase";
import Unplayable from "./Unplayable";
import UpNext from "./UpNext";
import { useMovingOn } from "./useMovingOn";
import WorkoutStep from "./WorkoutStep";

/** The sets of one exercise and the rests between them. */
export default function ExerciseStep(props: ExerciseStepRunnerProps & { entry: WorkoutEntry }) {
  const { entry, task, pages, step, canLeave, skip, advance } = props;
  const entries = task.entries!;
  const document = exerciseOf(pages, entry);
  const profile = WorkoutData.derivedProfile(entry, profileOf(document, task.profile));
  if (!document || !textOf(document) || !profile) return <Unplayable moveOn={() => advance(1)} />;
  if (!imagesOf(document)) return <Unplayable lacks="images" moveOn={() => advance(1)} />;

  return (
    <Sets
      {...{ entry, document, profile, step, canLeave, advance }}
      next={exerciseOf(pages, entries[step + (skip ?? 0)])}
      // Of alternatives one is done.
      remaining={
        entries.slice(step - 1).filter(({ orNext, handle }) => orNext !== true && handle !== roundRest).length
      }
      rawCount={entries.length}
    />
  );
}

type SetsProps = Pick<ExerciseStepRunnerProps, "step" | "canLeave" | "advance"> & {
  entry: WorkoutEntry;
  document: ExerciseDocument;
  profile: ExerciseProfile;
  /** The exercise that follows. */
  next?: ExerciseDocument;
  /** Exercises to do, with this one. */
  remaining: number;
  rawCount: number;
};

function Sets(props: SetsProps) {
  const { entry, document, profile, next, remaining, rawCount, canLeave, step, advance } = props;
  const progress = useProgress();
  const place = placeOfStep("set", step, entry);
  const [state, setState] = useState<SetState>(() =>
    resumeSet(profile, progress?.loadPlace<SetState>(place)),
  );
  const [advanceRight, setAdvanceRight] = useState(false);
  const keepTime = usePlaceKeeper(place, state);
  const [isWaiting, finish] = useMovingOn(() => advance(1));
  const sets = setsOf(profile);
  const done = isWaiting ? sets : state.set;

  const go = (to: SetState) => {
    if (isWaiting) return;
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
      {...{ document, profile, done, isWaiting, priorSet, nextClick }}
      half={state.half}
      completed={calcCompleted(step, done, sets, rawCount)}
      isFirst={!canLeave && state.set === 0}
      jump={(set) => go(jumpTo(set, state, profile))}
      timer={
        <SetTimer
          {...{ step, state, profile, advanceRight }}
          onNext={nextSet}
          onElapsed={keepTime}
          markHalf={() => go({ ...state, half: true, elapsed: undefined })}
        />
      }
      upNext={next && isLastSet(state, profile) && <UpNext document={next} remaining={remaining} />}
    />
  );
}
