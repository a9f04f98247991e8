/*
 * Announces the coming exercise with its title, its preview picture and the number of exercises
 * that remain. It draws nothing unless the document has both text and images.
 */
import { FormattedMessage } from "react-intl";
import ImagePreview from "../../../ui/media/ImagePreview";
import { type ExerciseDocument, imagesOf, textOf, titleParts } from "../ExerciseDocument";
import "./steps.css";

type UpNextProps = { document?: ExerciseDocument; remaining: number };

/** What comes after the last set. */
export default function UpNext({ document, remaining }: UpNextProps) {
  if (!textOf(document) || !imagesOf(document)) return null;
  // Only the title without its bracketed parts is shown. The count picks the wording: 1 gives "One
  // exercise remaining", 3 gives "3 exercises remaining".
  const { title, preview } = titleParts(document);
  return (
    <div className="up-next">
      <div>
        <strong>
          <FormattedMessage id="workout.up-next" defaultMessage="UP NEXT - {title}" values={{ title }} />
        </strong>
        <small>
          <FormattedMessage
            id="workout.remaining"
            defaultMessage="{count, plural, one {One exercise remaining} other {# exercises remaining}}"
            values={{ count: remaining }}
          />
        </small>
      </div>
      <ImagePreview url={preview} />
    </div>
  );
}
