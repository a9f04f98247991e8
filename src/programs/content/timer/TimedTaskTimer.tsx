import { useEffect, useReducer, useRef, useState } from "react";
import { SoundId } from "../../../core/start/SoundId";
import { Stopwatch } from "../../../ui/components/Stopwatch";
import ProgressRing from "./ProgressRing";
import { prepareSignals, signal } from "./signal";
import { TimerColor } from "./TimerColor";
import { stageAt, type TimedStage, type TimedTaskSettings, type TimerCue, timedStages } from "./timedStages";

export type TimedTaskTimerProps = {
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

const soundOf = (settings: TimedTaskSettings, cue: TimerCue) => settings[cue] || usual[cue];

const headers = { prep: "Prep time", rest: "Rest time" };

/** Getting ready, the rounds and the rests between them. One watch runs through all of it and never drifts. */
export default function TimedTaskTimer({ settings, from = 0, onElapsed, onFinish }: TimedTaskTimerProps) {
  const [, draw] = useReducer((count: number) => count + 1, 0);
  const [stages] = useState(() => timedStages(settings));
  const [watch] = useState(() => startingAt(from));
  const heard = useRef(from);
  const report = useRef(onElapsed);
  report.current = onElapsed;

  useEffect(() => {
    prepareSignals(cues.map((cue) => soundOf(settings, cue)).filter((sound) => sound !== "none"));
    watch.hook(0, (elapsed) => {
      const cue = cueBetween(stages, heard.current, elapsed, Number(settings.checkpoint) * 1000);
      heard.current = elapsed;
      const sound = cue && soundOf(settings, cue);
      if (sound && sound !== "none") signal(sound);
      if (stageAt(stages, elapsed).index === stages.length) watch.stop();
      report.current?.(elapsed);
      draw();
    });
    return () => watch.unhook();
  }, [watch, stages, settings]);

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
        action="CLICK TO FINISH"
        onTap={onFinish}
      />
    );
  }
  const isRound = stage.kind === "timer";
  const isRunning = watch.isRunning;
  const main = stages.find(({ kind }) => kind === "timer")!;
  const hasBegun = watch.elapsed > 0;
  return (
    <ProgressRing
      className="timed-task-ring"
      position={Number.isFinite(stage.ms) ? Math.round((within / stage.ms) * 1000) / 10 : 0}
      color={colorOf(isRound, isRunning)}
      trail={isRound ? TimerColor.ActiveTrail : TimerColor.RestTrail}
      header={hasBegun ? headerOf(stage) : "Total time"}
      text={textOf(hasBegun ? stage.ms - within : main.ms)}
      action={isRunning ? runningAction(stage, stages, settings) : "Tap to start"}
      onTap={() => {
        watch.toggle();
        draw();
      }}
    />
  );
}

function startingAt(elapsed: number): Stopwatch {
  const watch = new Stopwatch(true);
  watch.reset(elapsed);
  return watch;
}

const textOf = (ms: number) => (Number.isFinite(ms) ? Stopwatch.render(ms) : "--:--");

const headerOf = ({ kind, ms }: TimedStage) => (kind === "timer" ? `${textOf(ms)} MIN` : headers[kind]);

function colorOf(isRound: boolean, isRunning: boolean): string {
  if (isRound) return isRunning ? TimerColor.ActiveRunning : TimerColor.ActivePaused;
  return isRunning ? TimerColor.RestRunning : TimerColor.RestPaused;
}

function runningAction(
  { kind, cycle }: TimedStage,
  stages: readonly TimedStage[],
  settings: TimedTaskSettings,
) {
  const rounds = stages.at(-1)!.cycle;
  if (kind !== "timer" || rounds < 2) return "Pause";
  return `${settings.cycleLabel || "Cycle"} ${cycle} of ${rounds}`;
}

/** The last thing to be heard of what lies between two moments: the page may have slept in between. */
export function cueBetween(
  stages: readonly TimedStage[],
  before: number,
  now: number,
  checkpoint = Number.NaN,
): TimerCue | undefined {
  const was = stageAt(stages, before);
  const is = stageAt(stages, now);
  const stage = stages[is.index];
  if (!stage) return was.index < stages.length ? "soundFinal" : undefined;
  if (was.index !== is.index) return stage.kind === "timer" ? "soundStart" : "soundSet";
  const passes = (moment: number) => was.within < moment && is.within >= moment;
  if (stage.kind === "timer") return passes(checkpoint) ? "soundCheckpoint" : undefined;
  return [3000, 2000, 1000].some((left) => passes(stage.ms - left)) ? "soundCountdown" : undefined;
}
