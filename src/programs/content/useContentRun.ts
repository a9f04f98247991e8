import { useEffect, useRef, useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { AppContext } from "../../core/server/AppContext";
import { machineFormat } from "../../core/support/dates/dates";
import { placeBefore, tellPlace } from "../../ui/layout/thrownPage";
import { useLeaveScreen } from "../../ui/layout/useLeaveScreen";
import { tellWatch, watchBefore } from "../../ui/stopwatch/lastingWatch";
import { Stopwatch } from "../../ui/stopwatch/Stopwatch";
import { restoreProgramContext } from "../days/restoreProgramContext";
import type { ContentPlace } from "./ContentPlace";
import { ContentProgress } from "./ContentProgress";
import type { ContentSchema, ContentTask } from "./ContentTask";
import { type ContentResult, contentResult } from "./contentResult";
import {
  beginRun,
  type ContentRun,
  chooseExercise,
  chooserBefore,
  chooseWorkout,
  endRun,
  isSameChoice,
  lastStep,
  type WorkoutChoice,
} from "./contentRun";
import { fetchEntryForm } from "./fetchEntryForm";

/** What the screen around a task shows of it. */
export type ContentFrame = {
  title?: (title: string, clock?: Stopwatch) => void;
  /** Gets a function that says whether the screen may be left; otherwise the task has gone back a step by itself. */
  closeCallback?: (canClose: () => boolean) => void;
};

/** Reading has no clock, and a timed task its own. */
const withoutClock: readonly ContentSchema[] = ["lesson", "timed-task"];

/** Milliseconds of a task that are lost at most when the client stops without warning. */
const keepEvery = 5000;

/** Where a member stands in a task, how they go on, and what the device keeps of it. */
export function useContentRun(
  task: ContentTask & { schema: ContentSchema },
  place: ContentPlace,
  { title, closeCallback }: ContentFrame,
) {
  // A task that was done before is only looked at again.
  const [progress] = useState(() => (place.status === "new" ? new ContentProgress(place) : undefined));
  const [run, setRun] = useState(() => {
    const before = placeBefore<ContentRun>("task");
    if (before) return before;
    const result = progress?.loadResult();
    return result ? endRun(beginRun(task, result.contentSchema)) : beginRun(task, task.schema);
  });
  const [prior, setPrior] = useState(() => {
    const begun = progress?.load(run.schema);
    // The workout may have become shorter since.
    return begun && begun.step <= lastStep(run) ? begun : undefined;
  });
  const [clock] = useState(() => new Stopwatch());
  const leave = useLeaveScreen();
  const latest = useRef(run);
  latest.current = run;

  const setTime = (seconds = 0) => {
    clock.stop();
    clock.reset(seconds * 1000);
  };
  const keepTime = () => {
    const { current } = latest;
    if (current.step > 0 && current.step <= lastStep(current)) progress?.save(current, clock.asSeconds());
  };
  const taskTitle = task.header || task.title || "";
  const chooseAgain = (chooser: ContentRun) => {
    keepTime();
    setTime();
    title?.(taskTitle);
    setRun(chooser);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, when the task begins
  useEffect(() => {
    const watch = watchBefore("task's clock");
    setTime(prior?.seconds);
    if (watch) clock.reset(watch.elapsed);
    if (watch?.isRunning) clock.start();
    if (run.choice) title?.(run.title ?? "");
    else title?.(taskTitle, clock);
    closeCallback?.(() => {
      const { chooser, choice } = latest.current;
      if (!chooser || !choice) return true;
      chooseAgain(chooser);
      return false;
    });
    const untell = tellWatch("task's clock", clock);
    document.addEventListener("visibilitychange", keepTime);
    const keeping = setInterval(keepTime, keepEvery);
    if (progress) {
      restoreProgramContext(place.program, place.date && machineFormat(place.date));
      void fetchEntryForm(place.tracker);
    }
    return () => {
      untell();
      document.removeEventListener("visibilitychange", keepTime);
      clearInterval(keeping);
      keepTime();
      clock.stop();
      // What is written later belongs to no program's day.
      AppContext.clearProgramContext();
    };
  }, []);

  useEffect(() => tellPlace("task", () => run), [run]);

  const isOver = run.step > lastStep(run);
  useEffect(() => {
    if (isOver) return;
    NativeBridge.insomnia(true);
    return () => NativeBridge.insomnia(false);
  }, [isOver]);

  const go = (to: ContentRun) => {
    if (to.step <= lastStep(to)) progress?.save(to, clock.asSeconds());
    setRun(to);
  };
  const advance = (steps: number, extra: object | undefined = run.extra) => {
    if (steps === 0) return;
    const chooser = chooserBefore(run, run.step + steps);
    if (chooser) return chooseAgain(chooser);
    if (run.step === 0 && !withoutClock.includes(run.schema)) clock.start();
    go({ ...run, step: run.step + steps, extra });
  };
  const forget = (schema = run.schema) => {
    progress?.clear(schema);
    setPrior(undefined);
    setTime();
  };
  /** Who chooses the same as last time goes on where they were. */
  const recall = (chosen: ContentRun) => {
    const begun = progress?.load(chosen.schema);
    if (!begun || !isSameChoice(begun, chosen)) return forget(chosen.schema);
    setPrior(begun);
    setTime(begun.seconds);
  };

  return {
    run,
    progress,
    /** What was begun and left. */
    prior,
    advance,
    finish: () => go(endRun(run)),
    startOver: () => {
      forget();
      advance(1);
    },
    playExercise: (handle: string) => {
      const chosen = chooseExercise(run, handle);
      recall(chosen);
      title?.(taskTitle, clock);
      clock.start();
      go(chosen);
    },
    /** It was done without the client. */
    claimExercise: (handle: string) => {
      forget();
      go(endRun(chooseExercise(run, handle)));
    },
    playWorkout: (choice: WorkoutChoice, name: string) => {
      const chosen = chooseWorkout(run, choice, name);
      if (!chosen) return;
      recall(chosen);
      title?.(name);
      setRun(chosen);
    },
    result: (): ContentResult => {
      clock.stop();
      const values = progress?.loadResult() ?? contentResult(place, run, task.values, clock.asSeconds());
      progress?.saveResult(values);
      return values;
    },
    /** Nothing is left to come back to. */
    end: () => progress?.clear(run.schema),
    leave,
  };
}
