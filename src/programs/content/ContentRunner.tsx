import { useEffect, useRef, useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { AppContext } from "../../core/server/AppContext";
import { useLatest } from "../../core/support/useLatest";
import { LayoutLoader } from "../../pages/layouts/LayoutLoader";
import { Stopwatch } from "../../ui/components/Stopwatch";
import { useLeaveScreen } from "../actions/useLeaveScreen";
import ExerciseChooser from "../workouts/choosers/ExerciseChooser";
import TaskChooser from "../workouts/choosers/TaskChooser";
import type { ExerciseDocument } from "../workouts/ExerciseDocument";
import StepWithBookends from "../workouts/steps/StepWithBookends";
import ContentFinish from "./ContentFinish";
import type { ContentPlace } from "./ContentPlace";
import { ContentProgress } from "./ContentProgress";
import type { ContentDocument, ContentSchema, ContentTask } from "./ContentTask";
import { beginRun, chooseExercise, chooseWorkout, exerciseHandles, getContent, lastStep } from "./contentRun";
import TaskIntro from "./intro/TaskIntro";
import { ProgressContext } from "./StepPlace";
import type { ExercisePage } from "./StepScreenProps";
import LessonStep, { MessageStep } from "./steps/LessonStep";
import MeditationStep from "./steps/MeditationStep";
import TimedTaskPage from "./timer/TimedTaskPage";
import "./content.css";

/** What the screen around a task shows of it. */
export type ContentFrame = {
  title?: (title: string, clock?: Stopwatch) => void;
  /** Gets a function that says whether the screen may be left; otherwise the task has gone back a step by itself. */
  closeCallback?: (canClose: () => boolean) => void;
};

export type ContentRunnerProps = ContentFrame & { content: ContentDocument; place: ContentPlace };

/** Plays one task of a program's day from its first screen to the entry that it ends with. */
export default function ContentRunner({ content, place, ...frame }: ContentRunnerProps) {
  const task = getContent(content, place.handle);
  if (!task) return <p className="content-step text-danger">Unable to load content</p>;
  if (!task.schema || !place.handle) return <p className="content-step">Missing content configuration</p>;
  return <Runner {...frame} {...{ content, place, task }} handle={place.handle} schema={task.schema} />;
}

type RunnerProps = ContentRunnerProps & { task: ContentTask; handle: string; schema: ContentSchema };

/** Reading has no clock, and a timed task its own. */
const withoutClock: readonly ContentSchema[] = ["lesson", "timed-task"];

function Runner({ content, place, task, handle, schema, title, closeCallback }: RunnerProps) {
  const [run, setRun] = useState(() => beginRun(task, schema));
  const [clock] = useState(() => new Stopwatch());
  const isNew = place.status === "new";
  const [progress] = useState(() => new ContentProgress(place.id, handle, place.date));
  const [prior] = useState(() => (isNew && place.date ? progress.load(schema) : undefined));
  const handles = exerciseHandles(run.task).join();
  const { data: pages = [] } = useLatest(() => loadPages(handles), [handles], { keep: true });
  const leave = useLeaveScreen();

  const latest = useRef(run);
  latest.current = run;
  // biome-ignore lint/correctness/useExhaustiveDependencies: told once, when the task begins
  useEffect(() => {
    const name = task.header || task.title;
    if (name) title?.(name, clock);
    closeCallback?.(() => {
      const { chooser } = latest.current;
      if (!chooser) return true;
      setRun(chooser);
      return false;
    });
    NativeBridge.insomnia(true);
    return () => {
      clock.stop();
      NativeBridge.insomnia(false);
      // What is written later belongs to no program's day.
      AppContext.clearProgramContext();
    };
  }, []);

  const advance = (steps: number, extra: object | undefined = run.extra) => {
    if (steps === 0) return;
    const step = run.step + steps;
    if (run.step === 0 && !withoutClock.includes(run.schema)) {
      if (step === prior?.step && !clock.isRunning) clock.total = (prior.seconds ?? 0) * 1000;
      clock.start();
    }
    if (isNew && step <= lastStep(run)) progress.save(run.schema, step, clock.asSeconds());
    setRun({ ...run, step, extra });
  };
  const close = () => {
    progress.clear(run.schema);
    leave();
  };

  const props = { run, pages, advance, task: run.task, status: place.status };
  if (run.step > lastStep(run)) {
    return <ContentFinish {...{ place, run, clock, close }} values={task.values} />;
  }
  return (
    <ProgressContext value={isNew ? progress : undefined}>
      <div className="content-runner">{run.step === 0 ? firstScreen() : stepScreen()}</div>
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
          <ExerciseChooser
            {...props}
            onChoose={(chosen, isDone) => {
              if (!isDone) clock.start();
              setRun(chooseExercise(run, chosen, isDone));
            }}
          />
        );
      case "task-chooser":
        return (
          <TaskChooser
            task={run.task}
            onChoose={(option, name) => {
              if (exerciseHandles(option).length === 0) return;
              title?.(name);
              setRun(chooseWorkout(run, option, name));
            }}
          />
        );
      default:
        return (
          <TaskIntro
            {...props}
            prior={run.chooser ? undefined : prior}
            origin={place.id}
            date={place.date}
            finish={() => setRun({ ...run, step: lastStep(run) + 1 })}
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
      default:
        return pages.length > 0 && <StepWithBookends {...props} />;
    }
  }
}

async function loadPages(handles: string): Promise<ExercisePage[]> {
  if (!handles) return [];
  const { data } = await new LayoutLoader().list({ query: `given [${handles}]` });
  return LayoutLoader.mapDocuments<ExerciseDocument>(data.layouts ?? []);
}
