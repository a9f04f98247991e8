import { FormattedMessage } from "react-intl";
import { typeableNumber } from "../../../core/support/numbers/numbers";
import FaIcon from "../../../ui/icons/FaIcon";
import type { ExerciseProfile } from "../ExerciseDocument";
import { asNumber, setsOf, WorkoutData } from "../WorkoutData";
import { useCountWords } from "./useCountWords";
import "./exercises.css";

/** How often and how much: "3 SETS | 8-12 REPS", and the rest between the sets. */
export default function SetCounts({ profile }: { profile: ExerciseProfile }) {
  const [count, unit] = WorkoutData.lowHigh(profile).map(useCountWords());
  const hasWeight = profile.countUnit === "repetitions-weight" && asNumber(profile.weight) > 0;
  const sets = setsOf(profile);
  return (
    <span className="set-counts">
      <span>
        <strong>{sets}</strong>
        <small>
          <FormattedMessage
            id="workout.sets"
            defaultMessage="{count, plural, one {Set} other {Sets}}"
            values={{ count: sets }}
          />
        </small>
      </span>
      <span>
        <strong>{count}</strong>
        <small>
          {unit}
          {hasWeight && ` ${typeableNumber(String(profile.weight))} KG`}
        </small>
      </span>
      <RestLabel profile={profile} />
    </span>
  );
}

type RestLabelProps = {
  profile: ExerciseProfile;
  /** One side is done. */
  half?: boolean;
};

export function RestLabel({ profile: { sets, restType, rest }, half }: RestLabelProps) {
  if (restType === "left-right") {
    if (!half) return <small className="set-counts-rest">L / R</small>;
    return (
      <small className="set-counts-rest">
        <FaIcon icon="fas fa-adjust" /> <span aria-hidden>L /</span> <strong>R</strong>
      </small>
    );
  }
  if (restType !== "seconds" || asNumber(sets) === 1 || !asNumber(rest)) return null;
  return (
    <small className="set-counts-rest">
      <FaIcon icon="far fa-stopwatch" />{" "}
      <FormattedMessage
        id="workout.rest-seconds"
        defaultMessage="rest {seconds} secs"
        values={{ seconds: rest }}
      />
    </small>
  );
}
