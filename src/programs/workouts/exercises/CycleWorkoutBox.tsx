/*
 * Shows in a small box how often a workout is repeated and how many seconds of rest belong to it.
 */
import { FormattedMessage } from "react-intl";
import "./exercises.css";

type CycleWorkoutBoxProps = { count?: number | string; rest?: number | string };

/** How often a workout is repeated. */
export default function CycleWorkoutBox({ count, rest = 0 }: CycleWorkoutBoxProps) {
  // Both values are written as they come, numbers or texts; a rest that isn't given reads as 0
  // seconds.
  return (
    <div className="cycle-box">
      <strong>
        <FormattedMessage id="workout.cycles" defaultMessage="Cycle Workout" />
      </strong>
      <span>{count} X</span>
      <span>
        <FormattedMessage
          id="workout.cycle-rest"
          defaultMessage="{seconds} seconds rest"
          values={{ seconds: rest }}
        />
      </span>
    </div>
  );
}
