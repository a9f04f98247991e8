import "./exercises.css";

type CycleWorkoutBoxProps = { count?: number | string; rest?: number | string };

/** How often a workout is repeated. */
export default function CycleWorkoutBox({ count, rest = 0 }: CycleWorkoutBoxProps) {
  return (
    <div className="cycle-box">
      <strong>Cycle Workout</strong>
      <span>{count} X</span>
      <span>{rest} seconds rest</span>
    </div>
  );
}
