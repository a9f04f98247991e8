import { useState } from "react";
import { FormattedMessage } from "react-intl";
import BackButton from "../../../ui/buttons/BackButton";
import { takeLostFocus } from "../../../ui/focus/lostFocus";
import { useProgress } from "../../content/ProgressContext";
import { imagesOf, textOf } from "../ExerciseDocument";
import { exerciseOf } from "../exercisePages";
import ExerciseBox from "../exercises/ExerciseBox";
import { alternativesFrom } from "./alternatives";
import ExerciseStepRunner, { type ExerciseStepRunnerProps } from "./ExerciseStepRunner";
import { placeOfStep } from "./placeOfStep";
import { beforeFirstSet } from "./setPhase";
import Unplayable from "./Unplayable";
import "./steps.css";

/** One of several exercises, as the member likes. */
export default function ChooseOneStep(props: ExerciseStepRunnerProps) {
  const { task, pages, step, advance } = props;
  const progress = useProgress();
  const alternatives = alternativesFrom(task.entries!, step);
  const placeOf = (index: number) => placeOfStep("set", step + index, alternatives[index]);
  const [chosen, setChosen] = useState(() =>
    alternatives.findIndex((_, index) => progress?.loadPlace(placeOf(index))),
  );
  const moveFromChosen = (steps: number) => {
    if (steps > 0) {
      advance(steps + alternatives.length - 1);
      return;
    }
    progress?.clearPlace();
    setChosen(-1);
  };
  const choose = (index: number) => {
    progress?.savePlace(placeOf(index), beforeFirstSet);
    setChosen(index);
  };
  if (chosen >= 0) {
    return (
      <ExerciseStepRunner
        {...props}
        canLeave
        step={step + chosen}
        skip={alternatives.length - 1 - chosen}
        advance={moveFromChosen}
      />
    );
  }
  const choices = alternatives
    .map((entry, index) => ({ entry, index, document: exerciseOf(pages, entry) }))
    .filter(({ document }) => textOf(document) && imagesOf(document));
  if (choices.length === 0) return <Unplayable moveOn={() => advance(alternatives.length)} />;
  return (
    <div ref={takeLostFocus} tabIndex={-1} className="choose-one">
      <h2>
        <FormattedMessage id="workout.choose-one" defaultMessage="Choose one" />
      </h2>
      {choices.map(({ entry, index, document }) => (
        <ExerciseBox
          key={index}
          document={document}
          task={task}
          action={{ ...entry, orNext: index !== choices.at(-1)!.index }}
          onClick={() => choose(index)}
        />
      ))}
      <BackButton onClick={() => advance(-1)} />
    </div>
  );
}
