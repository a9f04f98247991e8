import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";
import LessonContent from "../../wiki/LessonContent";
import type { StepScreenProps } from "../StepScreenProps";

/** A text to read. */
export default function LessonStep({ task, advance }: StepScreenProps) {
  return <ReadStep task={task} advance={advance} />;
}

/** A text that is the whole task. */
export function MessageStep({ task, advance }: StepScreenProps) {
  return <ReadStep task={task} label={task.start} advance={advance} />;
}

type ReadStepProps = Pick<StepScreenProps, "task" | "advance"> & { label?: string };

function ReadStep({ task, label, advance }: ReadStepProps) {
  return (
    <div className="content-step">
      <LessonContent page={task} />
      <Button
        size="large"
        variant="outlined"
        startIcon={<FaIcon icon="far fa-check" />}
        onClick={() => advance(1)}
      >
        {label || <FormattedMessage id="guided.read" defaultMessage="I read it" />}
      </Button>
    </div>
  );
}
