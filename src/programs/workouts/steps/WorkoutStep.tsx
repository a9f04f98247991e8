import { type ReactNode, useState } from "react";
import type { ExerciseDocument, ExerciseProfile } from "../ExerciseDocument";
import ExerciseDetail from "../exercises/ExerciseDetail";
import { setsOf } from "../WorkoutData";
import ExerciseInfo from "./ExerciseInfo";
import SoundToggle from "./SoundToggle";
import StepFrame from "./StepFrame";
import StepProgress from "./StepProgress";
import TimerRow from "./TimerRow";
import "./steps.css";

type WorkoutStepProps = {
  document: ExerciseDocument;
  profile: ExerciseProfile;
  /** Sets. */
  done: number;
  /** One side of the current set is done. */
  half: boolean;
  /** Of the whole workout, in percent. */
  completed: number;
  /** There is nothing to go back to. */
  isFirst: boolean;
  isWaiting: boolean;
  priorSet: () => void;
  nextClick: () => void;
  jump: (set: number) => void;
  /** The timer, and what comes next. */
  timer: ReactNode;
  upNext?: ReactNode;
};

/** An exercise while it is done: large, and to be used with one thumb. */
export default function WorkoutStep(props: WorkoutStepProps) {
  const {
    document,
    profile,
    done,
    half,
    completed,
    isFirst,
    isWaiting,
    priorSet,
    nextClick,
    jump,
    timer,
    upNext,
  } = props;
  const [isHelping, setHelping] = useState(false);
  return (
    <StepFrame completed={completed}>
      <button type="button" className="plain-button workout-card" onClick={() => setHelping(true)}>
        <ExerciseInfo document={document} profile={profile} />
      </button>
      <SoundToggle />
      <TimerRow prior={priorSet} next={nextClick} isFirst={isFirst} isWaiting={isWaiting}>
        {timer}
      </TimerRow>
      <StepProgress count={setsOf(profile)} current={done} half={half} jump={jump} />
      {upNext}
      {isHelping && <ExerciseDetail document={document} close={() => setHelping(false)} />}
    </StepFrame>
  );
}
