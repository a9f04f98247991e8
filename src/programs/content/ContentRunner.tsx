import { useEffect, useRef, useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { machineFormat } from "../../core/support/dates";
import { useLatest } from "../../core/support/useLatest";
import LoadFailed from "../../ui/components/LoadFailed";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import { Stopwatch } from "../../ui/components/Stopwatch";
import { useLeaveScreen } from "../actions/useLeaveScreen";
import ExerciseChooser from "../workouts/choosers/ExerciseChooser";
import TaskChooser from "../workouts/choosers/TaskChooser";
import { loadExercisePages } from "../workouts/exercisePages";
import StepWithBookends from "../workouts/steps/StepWithBookends";
import ContentFinish from "./ContentFinish";
import type { ContentPlace } from "./ContentPlace";
import { ContentProgress } from "./ContentProgress";
import type { ContentDocument, ContentSchema, ContentTask } from "./ContentTask";
import { beginRun, chooseExercise, chooseWorkout, exerciseHandles, getContent, lastStep } from "./contentRun";
import TaskIntro from "./intro/TaskIntro";
import { ProgressContext } from "./StepPlace";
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
  const isNew = place.status === "new";
  const [progress] = useState(() => new ContentProgress(place.id, handle, place.date));
  const [prior, setPrior] = useState(() => (isNew && place.date ? progress.load(schema) : undefined));
  const [clock] = useState(() => clockFrom(prior?.seconds));
  const handles = exerciseHandles(run.task);
  const asked = useLatest(() => loadExercisePages(handles), [handles.join()], { keep: true });
  const { data: pages = [] } = asked;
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
    if (isNew) restoreProgramContext(place);
    return () => {
      clock.stop();
      NativeBridge.insomnia(false);
      // What is written later belongs to no program's day.
      AppContext.clearProgramContext();
    };
  }, []);

  const isWithin = isNew && run.step > 0 && run.step <= lastStep(run);
  useEffect(() => {
    if (!isWithin) return;
    const keepTime = () => {
      if (document.hidden) progress.save(run.schema, run.step, clock.asSeconds());
    };
    document.addEventListener("visibilitychange", keepTime);
    return () => document.removeEventListener("visibilitychange", keepTime);
  }, [isWithin, run.schema, run.step, progress, clock]);

  const screen = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step begins at its top
  useEffect(() => {
    screen.current?.closest(".scroll-area")?.scrollTo(0, 0);
  }, [run.step]);

  const advance = (steps: number, extra: object | undefined = run.extra) => {
    if (steps === 0) return;
    const step = run.step + steps;
    if (run.step === 0 && !withoutClock.includes(run.schema)) clock.start();
    if (isNew && step <= lastStep(run)) progress.save(run.schema, step, clock.asSeconds());
    setRun({ ...run, step, extra });
  };
  const startOver = () => {
    progress.clear(run.schema);
    setPrior(undefined);
    clock.reset();
    advance(1);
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
      <div ref={screen} className="content-runner">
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
              onChoose={(chosen, isDone) => {
                if (!isDone) clock.start();
                setRun(chooseExercise(run, chosen, isDone));
              }}
            />
          )
        );
      case "task-chooser":
        return (
          <TaskChooser
            task={run.task}
            onChoose={(option, name) => {
              if (exerciseHandles(option).length === 0) return;
              progress.clearPlace();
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
            startOver={startOver}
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
        return waitForPages() || <StepWithBookends {...props} />;
    }
  }

  function waitForPages() {
    if (pages.length > 0 || !(asked.loading || asked.error)) return undefined;
    if (asked.error) return <LoadFailed error={asked.error} onRetry={asked.retry} />;
    return <LoadingSpinner sending circle />;
  }
}

function clockFrom(seconds = 0): Stopwatch {
  const clock = new Stopwatch();
  clock.reset(seconds * 1000);
  return clock;
}

/** A reload forgets from which program's day the task was started. Its address still knows. */
function restoreProgramContext({ program, date }: ContentPlace): void {
  if (!date || AppContext.getProgramContext()) return;
  const source = SessionService.Instance.getPrograms().find(({ id }) => id === program);
  if (source) AppContext.saveProgramContext(source, machineFormat(date));
}
