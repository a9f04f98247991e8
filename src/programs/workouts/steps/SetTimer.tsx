import IntervalTimer from "../../content/timer/IntervalTimer";
import type { ExerciseProfile } from "../ExerciseDocument";
import { phaseOf, type SetState } from "./setPhase";

type SetTimerProps = {
  /** Names the exercise. */
  step: number;
  state: SetState;
  profile: ExerciseProfile;
  /** Answers whether the exercise goes on. */
  onNext: () => boolean;
  markHalf: () => void;
  advanceRight: boolean;
};

/** Getting ready, a set or a rest, in the ring that times it. */
export default function SetTimer({ step, state, profile, onNext, markHalf, advanceRight }: SetTimerProps) {
  const { label, ...phase } = phaseOf(state, profile);
  return (
    <IntervalTimer
      {...phase}
      title={label}
      header={label}
      digest={`${step}:${state.set}:${state.rest}`}
      restType={profile.restType}
      countUnit={profile.countUnit}
      ringSound
      done={onNext}
      markHalf={markHalf}
      advanceRight={advanceRight}
    />
  );
}
