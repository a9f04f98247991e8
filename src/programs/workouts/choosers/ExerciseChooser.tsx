import { Button } from "@mui/material";
import { useState } from "react";
import Empty from "../../../ui/components/Empty";
import type { StepScreenProps } from "../../content/StepScreenProps";
import { imagesOf, textOf } from "../ExerciseDocument";
import ExerciseDetail from "../exercises/ExerciseDetail";
import ExerciseCardSlider from "./ExerciseCardSlider";
import ExerciseSummary from "./ExerciseSummary";
import "./choosers.css";

type ExerciseChooserProps = Pick<StepScreenProps, "task" | "pages"> & {
  /** `isDone`: the member has done it and needs no timer. */
  onChoose: (handle: string, isDone: boolean) => void;
};

/** One exercise out of several. */
export default function ExerciseChooser({ task, pages, onChoose }: ExerciseChooserProps) {
  const [index, setIndex] = useState(0);
  const [isHelping, setHelping] = useState(false);
  const entries = task.entries ?? [];
  // Warm-ups and stretches are no choice.
  const choices = pages.filter(({ handle }) => entries.some((entry) => entry.handle === handle));
  const chosen = choices[index];
  if (!chosen) return <Empty icon="far fa-dumbbell" title="No workout or profile" />;
  const text = textOf(chosen.page);
  return (
    <div className="chooser">
      <ExerciseCardSlider pages={choices} onSelect={setIndex} />
      <ExerciseSummary
        document={chosen.page}
        entry={entries.find(({ handle }) => handle === chosen.handle)}
        showMore={() => setHelping(true)}
      />
      <div className="chooser-buttons">
        <Button size="large" variant="outlined" onClick={() => onChoose(chosen.handle!, false)}>
          Use timer
        </Button>
        <Button size="large" variant="outlined" onClick={() => onChoose(chosen.handle!, true)}>
          I did it
        </Button>
      </div>
      {isHelping && text && (
        <ExerciseDetail
          open
          exercise={text}
          images={imagesOf(chosen.page)}
          title={text.title}
          close={() => setHelping(false)}
        />
      )}
    </div>
  );
}
