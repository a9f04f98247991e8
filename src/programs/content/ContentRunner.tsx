import { useEffect, useRef } from "react";
import { FormattedMessage } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import ExerciseChooser from "../workouts/choosers/ExerciseChooser";
import TaskChooser from "../workouts/choosers/TaskChooser";
import { loadExercisePages } from "../workouts/exercisePages";
import StepWithBookends from "../workouts/steps/StepWithBookends";
import ContentFinish from "./ContentFinish";
import type { ContentPlace } from "./ContentPlace";
import type { ContentDocument, ContentSchema, ContentTask } from "./ContentTask";
import { exerciseHandles, getContent, lastStep } from "./contentRun";
import TaskIntro from "./intro/TaskIntro";
import { ProgressContext } from "./ProgressContext";
import CompletedNote from "./steps/CompletedNote";
import LessonStep, { MessageStep } from "./steps/LessonStep";
import MeditationStep from "./steps/MeditationStep";
import TimedTaskPage from "./timer/TimedTaskPage";
import { type ContentFrame, useContentRun } from "./useContentRun";
import { useDoneElsewhere } from "./useDoneElsewhere";
import "./content.css";

type ContentRunnerProps = ContentFrame & { content: ContentDocument; place: ContentPlace };

/** Plays one task of a program's day from its first screen to the entry that it ends with. */
export default function ContentRunner({ content, place, ...frame }: ContentRunnerProps) {
  const task = getContent(content, place.handle);
  if (!task) return <UnreadableContent />;
  const { schema } = task;
  if (!schema || !place.handle) return <MissingContent />;
  return <Runner {...{ content, place, frame }} task={{ ...task, schema }} />;
}

const UnreadableContent = () => (
  <p className="content-step text-danger">
    <FormattedMessage id="guided.unreadable" defaultMessage="Unable to load content" />
  </p>
);

export const MissingContent = () => (
  <p className="content-step">
    <FormattedMessage id="guided.unset" defaultMessage="Missing content configuration" />
  </p>
);

type RunnerProps = {
  content: ContentDocument;
  place: ContentPlace;
  task: ContentTask & { schema: ContentSchema };
  frame: ContentFrame;
};

function Runner({ content, place, task, frame }: RunnerProps) {
  const playing = useContentRun(task, place, frame);
  const { run, progress, prior, advance } = playing;
  // Of all that can be chosen: whoever comes back to a choice finds it as it was.
  const handles = exerciseHandles(run.preview);
  const asked = useLatest(() => loadExercisePages(handles), [handles.join()]);
  const { data: pages = [] } = asked;
  const isDone = useDoneElsewhere(place);

  const screen = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step begins at its top
  useEffect(() => {
    screen.current?.closest(".scroll-area")?.scrollTo(0, 0);
  }, [run.step]);

  if (run.step > lastStep(run)) return <ContentFinish place={place} {...playing} />;
  const props = { run, pages, advance, task: run.task, status: place.status };
  return (
    <ProgressContext value={progress}>
      <div ref={screen} className="content-runner">
        {isDone && <CompletedNote status="complete" />}
        {run.step === 0 ? firstScreen() : stepScreen()}
      </div>
    </ProgressContext>
  );

  function firstScreen() {
    switch (run.schema) {
      case "timed-task":
        return <TimedTaskPage {...props} />;
      case "message":
        return <MessageStep {...props} />;
      case "exercise-chooser":
        return (
          waitForPages() || (
            <ExerciseChooser
              {...props}
              begun={progress?.load(run.schema)?.selected}
              start={playing.playExercise}
              finish={playing.claimExercise}
            />
          )
        );
      case "task-chooser":
        return (
          <TaskChooser
            task={run.task}
            begun={progress?.load("exercise-selected")?.choice}
            start={playing.playWorkout}
          />
        );
      default:
        return (
          <TaskIntro
            {...props}
            prior={prior}
            place={place}
            startOver={playing.startOver}
            finish={playing.finish}
          />
        );
    }
  }

  function stepScreen() {
    switch (run.schema) {
      case "meditation":
        return <MeditationStep {...props} content={content.meditation} />;
      case "lesson":
        return <LessonStep {...props} />;
      case "exercise-list":
      case "exercise-chooser":
      case "exercise-selected":
        return waitForPages() || <StepWithBookends {...props} />;
      default:
        // Documents may name a kind that only later clients can play.
        return <UnreadableContent />;
    }
  }

  function waitForPages() {
    if (pages.length > 0 || !(asked.loading || asked.error)) return undefined;
    if (asked.error) return <LoadFailed error={asked.error} onRetry={asked.retry} />;
    return <LoadingSpinner sending circle />;
  }
}
