/*
 * Draws the card of a warm-up or stretch: picture, title and, where the document has a profile,
 * the amount and the rest. Without readable text it leaves an empty span of the same class.
 */
import FaIcon from "../../../ui/icons/FaIcon";
import ImagePreview from "../../../ui/media/ImagePreview";
import { type ExerciseDocument, imagesOf, profileOf, textOf } from "../ExerciseDocument";
import { RestLabel } from "../exercises/SetCounts";
import { useCountWords } from "../exercises/useCountWords";
import { WorkoutData } from "../WorkoutData";
import "./steps.css";

/** The warm-up or stretch that is being done. */
export default function SupportEntryCard({ document, half }: { document?: ExerciseDocument; half: boolean }) {
  const inWords = useCountWords();
  const text = textOf(document);
  if (!text) return <span className="exercise-info" />;
  // The title is shown even without a profile. With one, lowHigh gives a pair such as "8-12" and
  // "REPS", and each part goes through inWords before they are joined.
  const profile = profileOf(document);
  return (
    <span className="exercise-info">
      <ImagePreview url={imagesOf(document)?.image?.url} />
      <span>
        <FaIcon icon="far fa-info-circle" className="exercise-info-more" />
        <strong className="exercise-info-title">{text.title}</strong>
        {profile && (
          <>
            <span>{WorkoutData.lowHigh(profile).map(inWords).join(" ")}</span>
            <RestLabel profile={profile} half={half} />
          </>
        )}
      </span>
    </span>
  );
}
