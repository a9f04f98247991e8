import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import LessonContent from "../../wiki/LessonContent";
import { asNumber } from "../../workouts/WorkoutData";
import { useProgress } from "../ProgressContext";
import IntervalTimer from "../timer/IntervalTimer";
import { usePlaceKeeper } from "../timer/usePlaceKeeper";
import CompletedNote from "./CompletedNote";

export type MeditationContent = {
  title?: string;
  body?: string;
  /** Minutes; 10 unless given. */
  time?: number | string;
};

type MeditationStepProps = {
  content?: MeditationContent;
  status?: string;
  advance: (steps: number) => void;
};

/** Some minutes of quiet. */
export default function MeditationStep({ content, status, advance }: MeditationStepProps) {
  const progress = useProgress();
  const [left] = useState(() => progress?.loadPlace<{ elapsed: number }>("meditation"));
  const keep = usePlaceKeeper("meditation");
  const duration = 60 * (asNumber(content?.time) || 10);
  const [isDone, setDone] = useState(left !== undefined && left.elapsed >= duration * 1000);
  return (
    <div className="content-step">
      {content?.title && (
        <h3>
          <bdi>{content.title}</bdi>
        </h3>
      )}
      <CompletedNote status={status} />
      <div className="text-muted">
        <LessonContent page={{ body: content?.body }} />
      </div>
      <IntervalTimer
        duration={duration}
        timer
        ringSound
        digest="timer"
        display="---"
        complete={isDone}
        left={left}
        onElapsed={keep}
        done={() => {
          setDone(true);
          progress?.savePlace("meditation", { elapsed: duration * 1000 });
          return false;
        }}
      />
      <Button size="large" variant="outlined" disabled={!isDone} onClick={() => advance(1)}>
        <FormattedMessage id="guided.done" defaultMessage="I have completed" />
      </Button>
      <Button size="small" onClick={() => advance(1)}>
        <FormattedMessage id="guided.done-already" defaultMessage="I completed already" />
      </Button>
    </div>
  );
}
