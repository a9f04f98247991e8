/*
 * Shows an exercise as a button with its small picture, title and count. A tap goes to `onClick`
 * if there is one, and otherwise opens the details, whose state the box holds itself. An "OR"
 * follows where the entry and the next one are alternatives.
 */
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import ImagePreview from "../../../ui/media/ImagePreview";
import {
  type ExerciseDocument,
  imagesOf,
  profileOf,
  textOf,
  titleParts,
  type WorkoutEntry,
} from "../ExerciseDocument";
import { WorkoutData } from "../WorkoutData";
import ExerciseDetail from "./ExerciseDetail";
import SetCounts from "./SetCounts";
import "./exercises.css";

type ExerciseBoxProps = {
  document?: ExerciseDocument;
  /** Its level decides how much is to be done. */
  task?: { profile?: string };
  /**
   * Changes the numbers of the page's profile and tells whether "OR" follows.
   */
  action?: WorkoutEntry;
  /** Makes the box a choice; otherwise a tap shows the exercise. */
  onClick?: () => void;
};

/** An exercise of a workout at a glance. */
export default function ExerciseBox({ document, task, action, onClick }: ExerciseBoxProps) {
  const [isOpen, setOpen] = useState(false);
  const text = textOf(document);
  const images = imagesOf(document);
  // Either one missing leaves out the whole box, the "OR" included.
  if (!text || !images) return null;
  // "Squats (deep)" is split into the title "Squats" and the subtitle "deep".
  const { title, subtitle, preview } = titleParts(document);
  // Unlike in `ExerciseSummary`, no other profile steps in: without a task, or where the page
  // lacks its level, no count is shown, even if the entry has numbers of its own.
  const level = task && profileOf(document, task.profile);
  const profile = level && WorkoutData.derivedProfile(action, level);
  // The details stand beside the button, since clicks within them would otherwise bubble up to its
  // handler.
  return (
    <>
      <button type="button" className="plain-button exercise-box" onClick={onClick ?? (() => setOpen(true))}>
        <ImagePreview url={preview} />
        <span className="exercise-box-text">
          <strong>
            <bdi>{title}</bdi>
          </strong>
          {subtitle && <small className="exercise-box-subtitle">{subtitle}</small>}
          {profile && <SetCounts profile={profile} />}
        </span>
      </button>
      {action?.orNext === true && (
        <span className="exercise-or">
          <FormattedMessage id="workout.or" defaultMessage="OR" />
        </span>
      )}
      {isOpen && <ExerciseDetail document={document} close={() => setOpen(false)} />}
    </>
  );
}
