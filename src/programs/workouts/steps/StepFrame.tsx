import { LinearProgress } from "@mui/material";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import { Platform } from "../../../core/support/platform/Platform";
import { takeLostFocus } from "../../../ui/focus/lostFocus";
import { classNames } from "../../../ui/layout/classNames";
import "./steps.css";

/** A step of a workout, under the bar that shows how much of it is done. */
export default function StepFrame({ completed, children }: { completed: number; children: ReactNode }) {
  const { formatMessage } = useIntl();
  return (
    <div
      ref={takeLostFocus}
      tabIndex={-1}
      className={classNames("workout-step", Platform.isLargeFormat && "workout-step-large")}
    >
      <LinearProgress
        variant="determinate"
        value={completed}
        aria-label={formatMessage({ id: "workout.progress", defaultMessage: "Workout" })}
      />
      {children}
    </div>
  );
}
