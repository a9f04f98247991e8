import FaIcon from "../../../ui/components/FaIcon";
import type { ExerciseProfile } from "../ExerciseDocument";
import { asNumber, setsOf, WorkoutData } from "../WorkoutData";
import "./exercises.css";

/** How often and how much: "3 SETS | 8-12 REPS", and the rest between the sets. */
export default function SetCounts({ profile }: { profile: ExerciseProfile }) {
  const [count, unit] = WorkoutData.lowHigh(profile);
  return (
    <span className="set-counts">
      <span>
        <strong>{setsOf(profile) || 1}</strong>
        <small>{WorkoutData.sets(profile)}</small>
      </span>
      <span>
        <strong>{count}</strong>
        <small>{unit}</small>
      </span>
      <RestLabel profile={profile} />
    </span>
  );
}

export function RestLabel({ profile: { sets, restType, rest } }: { profile: ExerciseProfile }) {
  if (restType === "left-right") return <small className="set-counts-rest">L / R</small>;
  if (restType !== "seconds" || asNumber(sets) === 1 || !asNumber(rest)) return null;
  return (
    <small className="set-counts-rest">
      <FaIcon icon="far fa-stopwatch" /> rest {rest} secs
    </small>
  );
}
