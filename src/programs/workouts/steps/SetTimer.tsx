import { useIntl } from "react-intl";
import IntervalTimer from "../../content/timer/IntervalTimer";
import type { ExerciseProfile } from "../ExerciseDocument";
import { useCountWords } from "../exercises/useCountWords";
import { phaseTexts } from "./phaseTexts";
import { phaseOf, type SetState } from "./setPhase";

type SetTimerProps = {
  /** Names the exercise. */
  step: number;
  state: SetState;
  profile: ExerciseProfile;
  /** Answers whether the exercise goes on. */
  onNext: () => boolean;
  onElapsed: (elapsed: number) => void;
  markHalf: () => void;
  advanceRight: boolean;
};

/** Getting ready, a set or a rest, in the ring that times it. */
export default function SetTimer({ step, state, profile, onNext, onElapsed, ...sides }: SetTimerProps) {
  const { formatMessage } = useIntl();
  const inWords = useCountWords();
  const { kind, number, display, ...phase } = phaseOf(state, profile);
  return (
    <IntervalTimer
      {...phase}
      display={inWords(display)}
      header={formatMessage(phaseTexts[kind], { number })}
      digest={`${step}:${state.set}:${state.rest}`}
      restType={profile.restType}
      countUnit={profile.countUnit}
      ringSound
      // A rest goes on by itself. Whoever is back in the middle of a set has to get into place first.
      left={{ ...state, isPaused: kind === "set" && state.elapsed !== undefined }}
      onElapsed={kind === "prep" ? undefined : onElapsed}
      done={onNext}
      {...sides}
    />
  );
}
