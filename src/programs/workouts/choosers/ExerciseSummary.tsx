/*
 * Renders how much of an exercise is to be done as a heading, with its introduction and a button
 * for the details below. The numbers are those of the page's profile, overlaid with what the
 * workout's entry changes.
 */
import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import RichTextView from "../../../ui/text/RichTextView";
import { type ExerciseDocument, profileOf, textOf, type WorkoutEntry } from "../ExerciseDocument";
import { fixUrls } from "../exercises/fixUrls";
import { useCountWords } from "../exercises/useCountWords";
import { setsOf, WorkoutData } from "../WorkoutData";
import "./choosers.css";

type ExerciseSummaryProps = {
  document?: ExerciseDocument;
  entry?: WorkoutEntry;
  /** At which it is played. */
  level?: string;
  showMore: () => void;
};

/** How much of an exercise is to be done, and what it is. */
export default function ExerciseSummary({ document, entry, level, showMore }: ExerciseSummaryProps) {
  const inWords = useCountWords();
  const text = textOf(document);
  if (!text) return null;
  // A level that the page lacks falls back to its first profile. Where the page has none at all,
  // the entry's own numbers have to do, and without those the heading is left out.
  const profile = WorkoutData.derivedProfile(entry, profileOf(document, level) ?? document?.profiles?.[0]);
  // At least 1, even without a profile, so a single set adds no "x 1".
  const sets = setsOf(profile);
  return (
    <div className="chooser-text">
      {profile && (
        <h2>
          {WorkoutData.lowHigh(profile).map(inWords).join(" ").trim()}
          {sets > 1 && ` x ${sets}`}
        </h2>
      )}
      <RichTextView text={fixUrls(text.introduction)} tag="div" linkify allowSelect />
      <Button onClick={showMore}>
        <FormattedMessage id="workout.details.more" defaultMessage="More details" />
      </Button>
    </div>
  );
}
