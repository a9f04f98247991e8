import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { useProgress } from "../../content/ProgressContext";
import IntervalTimer from "../../content/timer/IntervalTimer";
import { usePlaceKeeper } from "../../content/timer/usePlaceKeeper";
import type { WorkoutEntry } from "../ExerciseDocument";
import { asNumber } from "../WorkoutData";
import type { ExerciseStepRunnerProps } from "./ExerciseStepRunner";
import { phaseTexts } from "./phaseTexts";
import { placeOfStep } from "./placeOfStep";
import SoundToggle from "./SoundToggle";
import StepFrame from "./StepFrame";
import StepProgress from "./StepProgress";
import { calcCompleted } from "./setPhase";
import TimerRow from "./TimerRow";
import { useMovingOn } from "./useMovingOn";
import "./steps.css";

/** The rest between two rounds of a workout. */
export default function RoundRest({
  entry,
  task,
  step,
  advance,
}: ExerciseStepRunnerProps & { entry: WorkoutEntry }) {
  const { formatMessage } = useIntl();
  const { rest, _step = 0, _count = 0 } = entry.instance ?? {};
  const place = placeOfStep("set", step, entry);
  const progress = useProgress();
  const [left] = useState(() => progress?.loadPlace<{ elapsed: number }>(place));
  const keepTime = usePlaceKeeper(place);
  const [isWaiting, finish] = useMovingOn(() => advance(1));
  // Long enough to see that a round is over, where there is no rest.
  const seconds = Math.max(asNumber(rest), 1);
  return (
    <StepFrame completed={calcCompleted(step, 0, 0, task.entries!.length)}>
      <h2 className="round-heading">
        <FormattedMessage
          id="workout.cycle-complete"
          defaultMessage="Cycle {number} complete"
          values={{ number: _step }}
        />
      </h2>
      <StepProgress count={_count} current={_step} />
      <SoundToggle />
      <TimerRow prior={() => {}} next={finish} isFirst isWaiting={isWaiting}>
        <IntervalTimer
          duration={seconds}
          checkpoint={seconds}
          timer
          autoStart
          ringSound
          header={formatMessage(phaseTexts.rest)}
          display=""
          digest={`${step}:rest`}
          left={left}
          onElapsed={keepTime}
          done={() => {
            finish();
            return true;
          }}
        />
      </TimerRow>
    </StepFrame>
  );
}
