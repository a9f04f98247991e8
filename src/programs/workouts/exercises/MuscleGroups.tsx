import { FormattedMessage, useIntl } from "react-intl";
import { classNames } from "../../../ui/layout/classNames";
import type { ExerciseDocument } from "../ExerciseDocument";
import "./exercises.css";

const groups = [
  { kind: "full-body", id: "workout.muscles.full-body", text: "Whole-body" },
  { kind: "legs", id: "workout.muscles.legs", text: "Legs" },
  { kind: "back", id: "workout.muscles.back", text: "Back" },
  { kind: "chest", id: "workout.muscles.chest", text: "Chest" },
  { kind: "biceps", id: "workout.muscles.biceps", text: "Biceps" },
  { kind: "triceps", id: "workout.muscles.triceps", text: "Triceps" },
  { kind: "shoulders", id: "workout.muscles.shoulders", text: "Shoulders" },
  { kind: "abs", id: "workout.muscles.abs", text: "Abs" },
];

type MuscleGroupsProps = { documents: readonly (ExerciseDocument | undefined)[] };

/** What a workout is good for. */
export default function MuscleGroups({ documents }: MuscleGroupsProps) {
  const { formatMessage } = useIntl();
  const trained = new Set(documents.map((document) => document?.entry?.kind));
  if (!groups.some(({ kind }) => trained.has(kind))) return null;
  return (
    <div className="muscle-groups">
      <small className="text-muted">
        <FormattedMessage id="workout.muscles" defaultMessage="Target muscle groups" />
      </small>
      <ul>
        {groups.map(({ kind, id, text }) => (
          // The grey ones are there to be compared with, by those who see them.
          <li
            key={kind}
            aria-hidden={!trained.has(kind)}
            className={classNames(trained.has(kind) && "muscle-group-trained")}
          >
            {formatMessage({ id, defaultMessage: text })}
          </li>
        ))}
      </ul>
    </div>
  );
}
