import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useProgress } from "../../content/StepPlace";
import { imagesOf, profileOf, textOf, type WorkoutEntry } from "../ExerciseDocument";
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
import UpNext from "./UpNext";
import { useMovingOn } from "./useMovingOn";
import WorkoutStep from "./WorkoutStep";

/** The sets of one exercise and the rests between them. */
export default function ExerciseStep(props: ExerciseStepRunnerProps & { entry: WorkoutEntry }) {
  const { entry, task, pages, step, skip = 0, advance } = props;
  const document = pages.find(({ handle }) => handle === entry.handle)?.page;
  const level = profileOf(document, task.profile);
  if (!document || !textOf(document) || !level)
    return <Unplayable reason="No workout or profile" advance={advance} />;
  if (!imagesOf(document)) return <Unplayable reason="Bad image information" advance={advance} />;

  const following = task.entries![step + skip];
  const next = pages.find(({ handle }) => handle === following?.handle)?.page;
  const profile = WorkoutData.derivedProfile(entry, level)!;
  const remaining = task.entries!.filter(({ orNext }) => orNext !== true).length - step + 1;
  return (
    <Sets {...{ entry, document, profile, next, remaining, step, advance }} rawCount={task.entries!.length} />
  );
}

/** An exercise whose page is broken holds nobody up. */
function Unplayable({ reason, advance }: { reason: string; advance: ExerciseStepRunnerProps["advance"] }) {
  return (
    <div className="content-step">
      <p>{reason}</p>
      <Button variant="outlined" onClick={() => advance(1)}>
        <FormattedMessage id="button.next" defaultMessage="Next" />
      </Button>
    </div>
  );
}

type SetsProps = Pick<ExerciseStepRunnerProps, "step" | "advance"> & {
  entry: WorkoutEntry;
  document: Parameters<typeof textOf>[0] & object;
  profile: NonNullable<ReturnType<typeof profileOf>>;
  next: Parameters<typeof textOf>[0];
  remaining: number;
  rawCount: number;
};

function Sets({ entry, document, profile, next, remaining, rawCount, step, advance }: SetsProps) {
  const progress = useProgress();
  const place = placeOfStep("set", step, entry);
  const [state, setState] = useState<SetState>(() =>
    resumeSet(profile, progress?.loadPlace<SetState>(place)),
  );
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
      jump={(set) => go(jumpTo(set, state, profile))}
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
