import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { Platform } from "../../../core/support/platform/Platform";
import ResponsiveDialog from "../../../ui/dialogs/ResponsiveDialog";
import FaIcon from "../../../ui/icons/FaIcon";
import FluidLayout from "../../../ui/layout/FluidLayout";
import ImagePreview from "../../../ui/media/ImagePreview";
import RichTextView from "../../../ui/text/RichTextView";
import { type ExerciseAdvice, type ExerciseDocument, imagesOf, textOf } from "../ExerciseDocument";
import { fixUrls } from "./fixUrls";
import ImageSlideshow from "./ImageSlideshow";
import "./exercises.css";

type ExerciseDetailProps = {
  document?: ExerciseDocument;
  close: () => void;
};

/** How an exercise is done, and what to look out for. */
export default function ExerciseDetail({ document, close }: ExerciseDetailProps) {
  const text = textOf(document);
  if (!text) return null;
  const poorForms = [...(text.poorForms ?? []), ...(text.badForms ?? [])];
  return (
    <ResponsiveDialog open close={close} title={text.title} variant="fluid" arrow>
      <FluidLayout margin={Platform.isMobile ? 65 : 180} className="exercise-detail">
        <ImageSlideshow slides={imagesOf(document)?.slideshow} />
        <div className="exercise-detail-text">
          <RichTextView
            text={fixUrls(text.body)}
            tag="div"
            className="wikiContent"
            linkify
            allowSelect
            zoomImages
          />
          <Advice
            title={<FormattedMessage id="workout.form.good" defaultMessage="Good Form" />}
            icon="fas fa-check"
            className="text-success"
            advice={text.goodForms}
          />
          <Advice
            title={<FormattedMessage id="workout.form.bad" defaultMessage="Bad Form" />}
            icon="fas fa-times"
            className="text-danger"
            advice={poorForms}
          />
        </div>
      </FluidLayout>
    </ResponsiveDialog>
  );
}

type AdviceProps = { title: ReactNode; icon: string; className: string; advice?: ExerciseAdvice[] };

function Advice({ title, icon, className, advice = [] }: AdviceProps) {
  if (advice.length === 0) return null;
  return (
    <section>
      <h3 className={className}>
        <FaIcon icon={icon} /> {title}
      </h3>
      {advice.map(({ title: heading, body, image }, index) => (
        <div key={index}>
          <h4 dir="auto">{heading}</h4>
          {image?.url && <ImagePreview url={image.url} />}
          <RichTextView text={fixUrls(body)} tag="div" linkify linebreak zoomImages />
        </div>
      ))}
    </section>
  );
}
