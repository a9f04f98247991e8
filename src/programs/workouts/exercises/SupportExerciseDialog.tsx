import { Platform } from "../../../core/support/platform/Platform";
import ResponsiveDialog from "../../../ui/dialogs/ResponsiveDialog";
import FluidLayout from "../../../ui/layout/FluidLayout";
import ImagePreview from "../../../ui/media/ImagePreview";
import RichTextView from "../../../ui/text/RichTextView";
import { type ExerciseDocument, imagesOf, textOf } from "../ExerciseDocument";
import { fixUrls } from "./fixUrls";
import "./exercises.css";

type SupportExerciseDialogProps = { support?: ExerciseDocument; close: () => void };

export default function SupportExerciseDialog({ support, close }: SupportExerciseDialogProps) {
  const text = textOf(support);
  const images = imagesOf(support);
  if (!text) return null;
  return (
    <ResponsiveDialog open close={close} title={text.title} variant="fluid" arrow>
      <FluidLayout margin={Platform.isMobile ? 65 : 150} className="exercise-detail">
        {images && (
          <div className="exercise-detail-text">
            <h3>{text.title}</h3>
            {images.image?.url && <ImagePreview url={images.image.url} className="exercise-detail-image" />}
            <RichTextView text={fixUrls(text.body)} tag="div" linkify allowSelect />
          </div>
        )}
      </FluidLayout>
    </ResponsiveDialog>
  );
}
