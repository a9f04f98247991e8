import { useEffect, useReducer, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { tellWatch, watchBefore } from "../../../ui/stopwatch/lastingWatch";
import { type IntervalOptions, IntervalRun, type LeftRun } from "./IntervalRun";
import ProgressRing from "./ProgressRing";
import { tapTexts } from "./tapTexts";

type IntervalTimerProps = IntervalOptions & {
  /** Names the run. Each new value begins one. */
  digest: string;
  /** In the middle of a run that a tap ends, and of a completed one. */
  display: string;
  complete?: boolean;
  /** Above the time. */
  header?: string;
  /** "seconds": paused runs have a colour of their own. */
  countUnit?: string;
  /** Turns to the right side at once. */
  advanceRight?: boolean;
  /** Where the member left the run, and who keeps its milliseconds. */
  left?: LeftRun;
  onElapsed?: (elapsed: number) => void;
};

const active = { running: "#2C9FC7", warning: "#FBA134" };
const paused = { running: "#77B2C7", warning: "#FFD096" };
const resting = { running: "#787878", warning: "#666" };
const restPaused = { running: "#999", warning: "#787878" };

/** The ring of one exercise, rest or meditation. A tap pauses it, or ends what has no time. */
export default function IntervalTimer(props: IntervalTimerProps) {
  const { digest, display, complete, header, countUnit, advanceRight, timer, prep, restType, left } = props;
  const { formatMessage } = useIntl();
  const [, draw] = useReducer((count: number) => count + 1, 0);
  const latest = useRef(props);
  latest.current = props;
  const [run] = useState(
    () =>
      new IntervalRun(() => {
        if (run.watch.isRunning) latest.current.onElapsed?.(run.watch.elapsed);
        draw();
      }),
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: each new name begins a run
  useEffect(() => {
    const options = {
      ...latest.current,
      done: () => latest.current.done(),
      markHalf: () => latest.current.markHalf?.(),
    };
    run.begin(options, { ...left, ...watchBefore(`${left?.half ? "right" : "left"} ${digest}`) });
  }, [digest]);
  useEffect(() => tellWatch(`${run.side} ${digest}`, run.watch), [run, run.side, digest]);
  useEffect(() => {
    if (advanceRight) run.switchSide();
  }, [run, advanceRight]);
  useEffect(() => () => run.leave(), [run]);

  const isRunning = run.watch.isRunning;
  const isCounted = countUnit === "seconds";
  const isRest = prep && restType !== "left-right";
  const colors = isRest ? (isRunning ? resting : restPaused) : isCounted && !isRunning ? paused : active;
  const side = run.side === "left" ? " / L" : " / R";
  const hasSide = restType === "left-right" && !prep;
  const action = timer
    ? tapTexts[isRunning ? "pause" : "start"]
    : { id: "timer.finish", defaultMessage: "Tap to finish" };
  return (
    <ProgressRing
      position={run.position}
      color={colors[run.isWarning ? "warning" : "running"]}
      trail={isRest || isCounted ? "#d6d6d6" : "#787878"}
      header={header && (hasSide ? header + side : header)}
      text={timer && !complete ? run.watch.display() : display}
      action={complete ? "" : formatMessage(action)}
      onTap={() => {
        if (!complete) run.tap();
      }}
    />
  );
}
