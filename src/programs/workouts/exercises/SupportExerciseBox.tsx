import { useState } from "react";
import ImagePreview from "../../../ui/media/ImagePreview";
import { type ExerciseDocument, imagesOf, textOf } from "../ExerciseDocument";
import SupportExerciseDialog from "./SupportExerciseDialog";
import "./exercises.css";

/** A warm-up or a stretch. */
export default function SupportExerciseBox({ document }: { document?: ExerciseDocument }) {
  const [isOpen, setOpen] = useState(false);
  if (!document) return null;
  return (
    <>
      <button type="button" className="plain-button support-box" onClick={() => setOpen(true)}>
        <ImagePreview url={imagesOf(document)?.previewImage?.url} />
        <span>{textOf(document)?.title}</span>
      </button>
      {isOpen && <SupportExerciseDialog support={document} close={() => setOpen(false)} />}
    </>
  );
}
