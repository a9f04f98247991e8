/*
 * Lets the member pick one exercise of a task, then start it with the timer or claim it as done.
 * The pages are narrowed to those that the task's entries name, and one index into that list
 * drives the carousel, the summary and both buttons. What goes out to `start` and `finish` is the
 * handle, not the index.
 */
import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useLastingState } from "../../../ui/layout/thrownPage";
import Empty from "../../../ui/loading/Empty";
import type { StepScreenProps } from "../../content/StepScreenProps";
import ExerciseDetail from "../exercises/ExerciseDetail";
import ExerciseCardSlider from "./ExerciseCardSlider";
import ExerciseSummary from "./ExerciseSummary";
import "./choosers.css";

type ExerciseChooserProps = Pick<StepScreenProps, "task" | "pages"> & {
  /** The exercise that was left in between. */
  begun?: string;
  start: (handle: string) => void;
  /** The member has done it and needs no timer. */
  finish: (handle: string) => void;
};

/** One exercise out of several. */
export default function ExerciseChooser(props: ExerciseChooserProps) {
  const { task, pages, begun, start, finish } = props;
  const entries = task.entries ?? [];
  // Warm-ups and stretches are no choice.
  const choices = pages.filter(({ handle }) => entries.some((entry) => entry.handle === handle));
  // `findIndex` gives -1 where nothing was begun or the begun exercise is no longer a choice;
  // `Math.max` turns that into the first card.
  const [index, setIndex] = useLastingState(
    "chosen exercise",
    Math.max(
      0,
      choices.findIndex(({ handle }) => handle === begun),
    ),
  );
  const [isHelping, setHelping] = useState(false);
  // Undefined where there are no choices or the index lies past their end; the notice below covers
  // both.
  const chosen = choices[index];
  if (!chosen)
    return (
      <Empty
        icon="far fa-dumbbell"
        title={<FormattedMessage id="workout.missing" defaultMessage="No workout or profile" />}
      />
    );
  // The entry is found by its handle, as `choices` keep the order of `pages` and an index into
  // them doesn't fit `entries`.
  return (
    <div className="chooser">
      <ExerciseCardSlider pages={choices} defaultCursor={index} onSelect={setIndex} />
      <ExerciseSummary
        document={chosen.page}
        entry={entries.find(({ handle }) => handle === chosen.handle)}
        level={task.profile}
        showMore={() => setHelping(true)}
      />
      <div className="chooser-buttons">
        <Button size="large" variant="outlined" onClick={() => start(chosen.handle!)}>
          <FormattedMessage id="workout.use-timer" defaultMessage="Use timer" />
        </Button>
        <Button size="large" variant="outlined" onClick={() => finish(chosen.handle!)}>
          <FormattedMessage id="guided.claim" defaultMessage="I did it" />
        </Button>
      </div>
      {isHelping && <ExerciseDetail document={chosen.page} close={() => setHelping(false)} />}
    </div>
  );
}
