/*
 * Shows the text of a timed task above its timer, and lets the member resume, start over or skip
 * it. The saved time is read once and handed to the timer, which reports its own time back through
 * the place keeper.
 */
import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";
import LessonContent from "../../wiki/LessonContent";
import { useProgress } from "../ProgressContext";
import type { StepScreenProps } from "../StepScreenProps";
import CompletedNote from "../steps/CompletedNote";
import TimedTaskTimer from "./TimedTaskTimer";
import type { TimedTaskSettings } from "./timedStages";
import { usePlaceKeeper } from "./usePlaceKeeper";

/**
 * One shared object, because the timer's effect depends on the identity of its settings: a new {}
 * at each render would hook the watch again.
 */
const none: TimedTaskSettings = {};

/** Something to do for a while. */
export default function TimedTaskPage({ task, status, advance }: StepScreenProps) {
  const progress = useProgress();
  const [from, setFrom] = useState(() => progress?.loadPlace<{ elapsed: number }>("timed")?.elapsed);
  const keep = usePlaceKeeper("timed");
  // Clearing `from` changes the timer's key too. The timer reads `from` only when it mounts, so
  // without a new key it would run on.
  const startOver = () => {
    progress?.clearPlace();
    setFrom(undefined);
  };
  return (
    <div className="content-step">
      <h3>
        <bdi>{task.title}</bdi>
      </h3>
      <CompletedNote status={status} />
      <LessonContent page={task} />
      <TimedTaskTimer
        key={from}
        settings={task.time ?? none}
        from={from}
        onElapsed={keep}
        onFinish={() => advance(1)}
      />
      {from !== undefined && (
        <Button variant="outlined" onClick={startOver}>
          <FormattedMessage id="guided.start-over" defaultMessage="Start over" />
        </Button>
      )}
      <Button
        color="inherit"
        size="small"
        startIcon={<FaIcon icon="far fa-circle" />}
        sx={{ textTransform: "uppercase", color: "text.secondary" }}
        onClick={() => advance(1)}
      >
        <FormattedMessage id="guided.already-done" defaultMessage="I already completed" />
      </Button>
    </div>
  );
}
