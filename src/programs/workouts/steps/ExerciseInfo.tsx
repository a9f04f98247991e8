import ImagePreview from "../../../ui/media/ImagePreview";
import type { ExerciseDocument, ExerciseProfile } from "../ExerciseDocument";
import { titleParts } from "../ExerciseDocument";
import SetCounts from "../exercises/SetCounts";
import "./steps.css";

/** The exercise that is being done. */
export default function ExerciseInfo({
  document,
  profile,
}: {
  document: ExerciseDocument;
  profile: ExerciseProfile;
}) {
  const { title, subtitle, preview } = titleParts(document);
  return (
    <span className="exercise-info">
      <ImagePreview url={preview} />
      <span>
        <strong className="exercise-info-title">{title}</strong>
        {subtitle && <small className="exercise-box-subtitle">{subtitle}</small>}
        <SetCounts profile={profile} />
      </span>
    </span>
  );
}
