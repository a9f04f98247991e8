import { Box, Button } from "@mui/material";
import { type ReactNode, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { calcDate } from "../../../core/programs/programDays";
import { Platform } from "../../../core/support/platform/Platform";
import BackButton from "../../../ui/buttons/BackButton";
import SubmitButton from "../../../ui/buttons/SubmitButton";
import FaIcon from "../../../ui/icons/FaIcon";
import FadeInImage from "../../../ui/media/FadeInImage";
import RichTextView from "../../../ui/text/RichTextView";
import { textOf, type WorkoutEntry } from "../../workouts/ExerciseDocument";
import { type ExercisePage, exerciseOf } from "../../workouts/exercisePages";
import CycleWorkoutBox from "../../workouts/exercises/CycleWorkoutBox";
import EquipmentIcons from "../../workouts/exercises/EquipmentIcons";
import ExerciseBox from "../../workouts/exercises/ExerciseBox";
import MuscleGroups from "../../workouts/exercises/MuscleGroups";
import SupportExerciseBox from "../../workouts/exercises/SupportExerciseBox";
import type { ContentPlace } from "../ContentPlace";
import type { ContentStatusRecord } from "../ContentProgress";
import { roundsOf } from "../contentRun";
import type { StepScreenProps } from "../StepScreenProps";
import { taskRules, useClosedTask } from "../useClosedTask";
import { taskEstimate } from "./taskEstimate";
import "./intro.css";

type TaskIntroProps = StepScreenProps & {
  /** Where the member stood when they left. */
  prior?: ContentStatusRecord;
  place: ContentPlace;
  /** Begins, and forgets where the member stood. */
  startOver: () => void;
  /** The member has done it without the client. */
  finish: () => void;
};

/** Days after which a workout can't be claimed any more. */
const longestAgo = 21;

const estimates = {
  doing: { id: "guided.time", defaultMessage: "Estimated time {minutes} min" },
  reading: { id: "guided.reading-time", defaultMessage: "Estimated reading time {minutes} min" },
};

/** What a task is about, and the button that begins it. */
export default function TaskIntro(props: TaskIntroProps) {
  const { task, run, pages, status, prior, place, advance, startOver, finish } = props;
  const { formatMessage } = useIntl();
  const { preview, schema } = run;
  const isClosed = useClosedTask(place);
  const canResume = prior !== undefined && schema !== "lesson";
  const minutes = taskEstimate(task, schema);
  const rounds = roundsOf(preview);
  const documents = pages.map(({ page }) => page);
  const canClaim = task.handle === "workout" && (!place.date || calcDate(place.date) - 1 <= longestAgo);
  return (
    <div className={Platform.isMobile && schema === "exercise-list" ? "task-intro with-cards" : "task-intro"}>
      {run.chooser && <BackButton onClick={() => advance(-1)} />}
      <header>
        <IntroPicture url={task.image?.url || task.previewImage?.url} />
        {!Platform.isLargeFormat && <StatusMark isNew={status === "new"} hasBegun={prior !== undefined} />}
      </header>
      <Box component="h1" sx={{ color: "primary.main" }}>
        <bdi>{task.title}</bdi>
      </Box>
      {Number(minutes) !== 0 && (
        <small className="text-muted">
          {formatMessage(estimates[task.schema === "lesson" ? "reading" : "doing"], { minutes })}
        </small>
      )}
      <RichTextView text={task.introduction} tag="div" linkify />
      <MuscleGroups documents={documents} />
      <EquipmentIcons equipment={[...new Set(documents.flatMap((page) => textOf(page)?.equipment ?? []))]} />
      {canResume && !isClosed && (
        <Button variant="outlined" onClick={startOver}>
          <FormattedMessage id="guided.start-over" defaultMessage="Start over" />
        </Button>
      )}
      <SupportList
        title={<FormattedMessage id="guided.warm-up" defaultMessage="Warm-up" />}
        entries={preview.pre}
        pages={pages}
      />
      {Boolean(preview.entries?.length) && (
        <section className="task-intro-exercises">
          <h2>
            <FormattedMessage id="guided.exercises" defaultMessage="Primary" />
          </h2>
          {preview.cycleWorkout && rounds > 0 && <CycleWorkoutBox count={rounds} rest={preview.cycleRest} />}
          {preview.entries?.map((entry, index) => (
            <ExerciseBox key={index} document={exerciseOf(pages, entry)} task={task} action={entry} />
          ))}
        </section>
      )}
      <SupportList
        title={<FormattedMessage id="guided.stretch" defaultMessage="Stretch" />}
        entries={preview.post}
        pages={pages}
      />
      {canClaim && (
        <Button size="large" variant="outlined" onClick={finish}>
          <FormattedMessage id="guided.claim" defaultMessage="I did it" />
        </Button>
      )}
      <SubmitButton
        {...startLabel()}
        rules={taskRules()}
        ruleMatch={place.id}
        ruleHandle={place.handle}
        webClassName="task-intro-start"
        onClick={() => (prior ? advance(prior.step) : startOver())}
      />
    </div>
  );

  function startLabel() {
    if (canResume) return { id: "guided.resume", text: "RESUME" };
    if (status !== "new") return { id: "guided.restart", text: "RESTART" };
    return task.start ? { text: task.start } : { id: "guided.start", text: "START" };
  }
}

/** The text is there at once; a picture that doesn't come leaves no gap. */
function IntroPicture({ url }: { url?: string }) {
  const [isMissing, setMissing] = useState(false);
  if (!url || isMissing) return null;
  return (
    <div className="task-intro-picture">
      <FadeInImage sources={[url]} onFail={() => setMissing(true)} />
    </div>
  );
}

function StatusMark({ isNew, hasBegun }: { isNew: boolean; hasBegun: boolean }) {
  const icon = !isNew ? "fas fa-check-circle" : hasBegun ? "fas fa-adjust" : "far fa-circle";
  return <FaIcon icon={icon} className="task-intro-status" />;
}

type SupportListProps = { title: ReactNode; entries?: WorkoutEntry[]; pages: readonly ExercisePage[] };

function SupportList({ title, entries = [], pages }: SupportListProps): ReactNode {
  if (entries.length === 0) return null;
  return (
    <section>
      <h2>{title}</h2>
      <div className="task-intro-supports">
        {entries.map((entry, index) => (
          <SupportExerciseBox key={index} document={exerciseOf(pages, entry)} />
        ))}
      </div>
    </section>
  );
}
