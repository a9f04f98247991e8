import ImagePreview from "../../../ui/components/ImagePreview";
import { type ExerciseDocument, imagesOf, textOf, titleParts } from "../ExerciseDocument";
import "./steps.css";

type UpNextProps = { document?: ExerciseDocument; remaining: number };

/** What comes after the last set. */
export default function UpNext({ document, remaining }: UpNextProps) {
  if (!textOf(document) || !imagesOf(document)) return null;
  const { title, preview } = titleParts(document);
  return (
    <div className="up-next">
      <div>
        <strong>UP NEXT - {title}</strong>
        <small>{remaining > 1 ? `${remaining} exercises remaining` : "One exercise remaining"}</small>
      </div>
      <ImagePreview url={preview} />
    </div>
  );
}
