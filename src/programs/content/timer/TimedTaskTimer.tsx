/*
 * Runs a timed task on a single ring. The stages are laid out once, and one elapsed time decides
 * which of them is shown, how full the ring is and what is heard. Each tick of the watch compares
 * the time with that of the tick before, plays at most one cue, reports the time and draws again.
 * Past the last stage the watch stops and the ring's tap calls onFinish instead of pausing.
 */
import { useEffect, useReducer, useRef, useState } from "react";
import { type IntlShape, useIntl } from "react-intl";
import { SoundId } from "../../../core/start/SoundId";
import { tellWatch, watchBefore } from "../../../ui/stopwatch/lastingWatch";
import { Stopwatch } from "../../../ui/stopwatch/Stopwatch";
import { asNumber } from "../../workouts/WorkoutData";
import ProgressRing from "./ProgressRing";
import { prepareSignals, signal } from "./signal";
import { TimerColor } from "./TimerColor";
import { tapTexts } from "./tapTexts";
import {
  cueBetween,
  stageAt,
  type TimedStage,
  type TimedTaskSettings,
  type TimerCue,
  timedStages,
} from "./timedStages";

type TimedTaskTimerProps = {
  settings: TimedTaskSettings;
  /** Milliseconds that were over when the member left. */
  from?: number;
  onElapsed?: (elapsed: number) => void;
  /** The member taps the finished ring. */
  onFinish: () => void;
};

const usual: Record<TimerCue, SoundId> = {
  soundStart: SoundId.Start,
  soundSet: SoundId.TimerEnds,
  soundFinal: SoundId.TimerComplete,
  soundCheckpoint: SoundId.TimerMin,
  soundCountdown: SoundId.TimerEnding,
};

const cues = Object.keys(usual) as TimerCue[];

/**
 * An empty setting falls back to the usual sound, while "none" is kept as it is, so callers have
 * to sort it out before they play anything.
 */
const soundOf = (settings: TimedTaskSettings, cue: TimerCue) => settings[cue] || usual[cue];

const headers = {
  prep: { id: "ring.prep", defaultMessage: "Prep time" },
  rest: { id: "ring.rest", defaultMessage: "Rest time" },
};

/** Getting ready, the rounds and the rests between them. One watch runs through all of it and never drifts. */
export default function TimedTaskTimer({ settings, from = 0, onElapsed, onFinish }: TimedTaskTimerProps) {
  const intl = useIntl();
  const [, draw] = useReducer((count: number) => count + 1, 0);
  const [stages] = useState(() => timedStages(settings));
  // A watch handed on under this name wins over `from`, and may already be running.
  const [watch] = useState(() => startingAt(watchBefore("timed task") ?? { elapsed: from }));
  // The time up to which cues are dealt with. It begins at the resumed time, so that what was
  // heard before the member left isn't played again.
  const heard = useRef(watch.elapsed);
  // Holds the newest callback. As a dependency of the effect it would hook the watch again
  // whenever the parent passes a new function.
  const report = useRef(onElapsed);
  report.current = onElapsed;

  useEffect(() => {
    prepareSignals(cues.map((cue) => soundOf(settings, cue)).filter((sound) => sound !== "none"));
    watch.hook(0, (elapsed) => {
      const cue = cueBetween(stages, heard.current, elapsed, asNumber(settings.checkpoint) * 1000);
      // Moved on at every tick, with or without a cue, so that no stretch of time is looked at
      // twice.
      heard.current = elapsed;
      const sound = cue && soundOf(settings, cue);
      if (sound && sound !== "none") signal(sound);
      // An index equal to the number of stages means that all are over. A round of infinite length
      // keeps this from happening.
      if (stageAt(stages, elapsed).index === stages.length) watch.stop();
      report.current?.(elapsed);
      draw();
    });
    return () => watch.unhook();
  }, [watch, stages, settings]);

  useEffect(() => tellWatch("timed task", watch), [watch]);

  // With 3 s of preparation and a round of 5 minutes, 63,000 ms gives index 1 and 60,000 within:
  // the ring stands at 20 and 240,000 ms are left.
  const { index, within } = stageAt(stages, watch.elapsed);
  const stage = stages[index];
  if (!stage) {
    return (
      <ProgressRing
        position={100}
        className="timed-task-ring"
        color={TimerColor.ActiveRunning}
        trail={TimerColor.ActiveTrail}
        text="✔"
        action={intl.formatMessage({ id: "ring.end", defaultMessage: "CLICK TO FINISH" })}
        onTap={onFinish}
      />
    );
  }
  const isRound = stage.kind === "timer";
  const isRunning = watch.isRunning;
  // There is at least one round in the stages, so this is found. Until the watch has begun, its
  // length is shown instead of the preparation's.
  const main = stages.find(({ kind }) => kind === "timer")!;
  const hasBegun = watch.elapsed > 0;
  return (
    <ProgressRing
      className="timed-task-ring"
      position={Number.isFinite(stage.ms) ? Math.round((within / stage.ms) * 1000) / 10 : 0}
      color={colorOf(isRound, isRunning)}
      trail={isRound ? TimerColor.ActiveTrail : TimerColor.RestTrail}
      header={
        hasBegun
          ? headerOf(stage, intl)
          : intl.formatMessage({ id: "ring.total", defaultMessage: "Total time" })
      }
      text={textOf(hasBegun ? stage.ms - within : main.ms)}
      action={isRunning ? runningAction(stage, stages, settings, intl) : intl.formatMessage(tapTexts.start)}
      onTap={() => {
        // The watch is no React state, so the new colour and action need a draw of their own.
        watch.toggle();
        draw();
      }}
    />
  );
}

function startingAt({ elapsed, isRunning }: { elapsed: number; isRunning?: boolean }): Stopwatch {
  const watch = new Stopwatch(true);
  watch.reset(elapsed);
  if (isRunning) watch.start();
  return watch;
}

/**
 * Infinity less any time remains Infinity, so a round without a length shows dashes throughout.
 */
const textOf = (ms: number) => (Number.isFinite(ms) ? Stopwatch.render(ms) : "--:--");

const headerOf = ({ kind, ms }: TimedStage, { formatMessage }: IntlShape) =>
  kind === "timer"
    ? formatMessage({ id: "ring.minutes", defaultMessage: "{time} MIN" }, { time: textOf(ms) })
    : formatMessage(headers[kind]);

function colorOf(isRound: boolean, isRunning: boolean): string {
  if (isRound) return isRunning ? TimerColor.ActiveRunning : TimerColor.ActivePaused;
  return isRunning ? TimerColor.RestRunning : TimerColor.RestPaused;
}

function runningAction(
  { kind, cycle }: TimedStage,
  stages: readonly TimedStage[],
  settings: TimedTaskSettings,
  { formatMessage }: IntlShape,
) {
  // The last stage is a round, never a rest, so its cycle is the number of rounds. A single round
  // isn't counted and shows the pause text.
  const rounds = stages.at(-1)!.cycle;
  if (kind !== "timer" || rounds < 2) return formatMessage(tapTexts.pause);
  return formatMessage(
    { id: "ring.cycle-of", defaultMessage: "{cycle} {number} of {count}" },
    {
      cycle: settings.cycleLabel || formatMessage({ id: "ring.cycle", defaultMessage: "Cycle" }),
      number: cycle,
      count: rounds,
    },
  );
}
