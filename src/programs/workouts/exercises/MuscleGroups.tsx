import { classNames } from "../../../ui/components/classNames";
import type { ExerciseDocument } from "../ExerciseDocument";
import "./exercises.css";

const groups: Record<string, string> = {
  "full-body": "Whole-body",
  legs: "Legs",
  back: "Back",
  chest: "Chest",
  biceps: "Biceps",
  triceps: "Triceps",
  shoulders: "Shoulders",
  abs: "Abs",
};

/** What a workout is good for. */
export default function MuscleGroups({
  documents,
}: {
  documents: readonly (ExerciseDocument | undefined)[];
}) {
  const trained = new Set(documents.map((document) => document?.entry?.kind ?? ""));
  if (!Object.keys(groups).some((kind) => trained.has(kind))) return null;
  return (
    <div className="muscle-groups">
      <small className="text-muted">Target muscle groups</small>
      <ul>
        {Object.entries(groups).map(([kind, label]) => (
          <li key={kind} className={classNames(trained.has(kind) && "muscle-group-trained")}>
            {label}
          </li>
        ))}
      </ul>
    </div>
  );
}
