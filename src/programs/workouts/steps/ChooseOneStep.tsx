import { Button } from "@mui/material";
import { useState } from "react";
import FaIcon from "../../../ui/components/FaIcon";
import ExerciseBox from "../exercises/ExerciseBox";
import ExerciseStepRunner, { type ExerciseStepRunnerProps } from "./ExerciseStepRunner";
import "./steps.css";

/** One of several exercises, as the member likes. */
export default function ChooseOneStep(props: ExerciseStepRunnerProps) {
  const { task, pages, step, advance } = props;
  const [chosen, setChosen] = useState<number>();
  const rest = task.entries!.slice(step - 1);
  const last = rest.findIndex(({ orNext }) => orNext !== true);
  const choices = last < 0 ? rest : rest.slice(0, last + 1);
  if (chosen !== undefined) {
    return (
      <ExerciseStepRunner
        {...props}
        step={step + chosen}
        skip={choices.length - 1 - chosen}
        advance={(steps) => advance(steps > 0 ? steps + choices.length - 1 : steps)}
      />
    );
  }
  return (
    <div className="choose-one">
      <h2>Choose one</h2>
      {choices.map((entry, index) => (
        <ExerciseBox
          key={index}
          document={pages.find(({ handle }) => handle === entry.handle)?.page}
          task={task}
          action={entry}
          onClick={() => setChosen(index)}
        />
      ))}
      <Button startIcon={<FaIcon icon="far fa-arrow-left" />} onClick={() => advance(-1)}>
        Back
      </Button>
    </div>
  );
}
