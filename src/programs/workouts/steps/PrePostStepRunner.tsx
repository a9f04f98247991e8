import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { SoundId } from "../../../core/start/SoundId";
import { Sounds } from "../../../core/start/Sounds";
import { useProgress } from "../../content/ProgressContext";
import { isSecondTap } from "../../content/timer/isSecondTap";
import { profileOf, type WorkoutEntry } from "../ExerciseDocument";
import { type ExercisePage, exerciseOf } from "../exercisePages";
import SupportExerciseDialog from "../exercises/SupportExerciseDialog";
import StepFrame from "./StepFrame";
import StepProgress from "./StepProgress";
import SupportEntryCard from "./SupportEntryCard";
import TimerRow from "./TimerRow";
import "./steps.css";

type PrePostStepRunnerProps = {
  kind: "pre" | "post";
  steps: readonly WorkoutEntry[];
  pages: readonly ExercisePage[];
  /** Under which it is kept how far the member is. */
  place: string;
  /** From the first one. */
  onBack?: () => void;
  onDone: () => void;
};

const skipTexts = {
  pre: { id: "workout.skip-warm-ups", defaultMessage: "Skip WARMUPS" },
  post: { id: "workout.skip-stretches", defaultMessage: "Skip STRETCHES" },
};

/** The warm-ups or the stretches, one after the other. */
export default function PrePostStepRunner(props: PrePostStepRunnerProps) {
  const { kind, steps, pages, place, onBack, onDone } = props;
  const { formatMessage, locale } = useIntl();
  const progress = useProgress();
  const [step, setStep] = useState(() => progress?.loadPlace<{ step: number }>(place)?.step ?? 0);
  const [isHalf, setHalf] = useState(false);
  const [isHelping, setHelping] = useState(false);
  const shown = Math.min(step, steps.length - 1);
  const document = exerciseOf(pages, steps[shown]);
  const hasSides = profileOf(document)?.restType === "left-right";

  const go = (to: number) => {
    setHalf(false);
    setStep(to);
    progress?.savePlace(place, { step: to });
  };
  const next = () => {
    Sounds.playMediaUniversal(SoundId.Click);
    if (hasSides && !isHalf) setHalf(true);
    else if (step + 1 >= steps.length) onDone();
    else go(step + 1);
  };
  return (
    <StepFrame completed={(100 * step) / steps.length}>
      <div aria-live="polite" style={{ display: "grid", width: "100%" }}>
        <button
          key={shown}
          type="button"
          className="plain-button workout-card"
          onClick={() => setHelping(true)}
        >
          <SupportEntryCard document={document} half={isHalf} />
        </button>
      </div>
      <StepProgress count={steps.length} current={step} half={isHalf} jump={go} />
      <TimerRow
        prior={() => (step > 0 ? go(step - 1) : onBack?.())}
        next={next}
        isFirst={step === 0 && !onBack}
      >
        <button type="button" className="plain-button next-tile" onClick={() => isSecondTap() || next()}>
          {formatMessage({ id: "button.next", defaultMessage: "Next" }).toLocaleUpperCase(locale)}
        </button>
      </TimerRow>
      {step === 0 && (
        <button type="button" className="plain-button skip-tile" onClick={onDone}>
          <FormattedMessage {...skipTexts[kind]} />
        </button>
      )}
      {isHelping && <SupportExerciseDialog support={document} close={() => setHelping(false)} />}
    </StepFrame>
  );
}
