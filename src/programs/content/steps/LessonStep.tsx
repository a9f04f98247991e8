import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";
import LessonContent from "../../wiki/LessonContent";
import type { StepScreenProps } from "../StepScreenProps";
import type { ClosedTask } from "../useClosedTask";

/** A text to read. */
export default function LessonStep({ task, advance }: StepScreenProps) {
  return <ReadStep task={task} advance={advance} />;
}

/** A text that is the whole task. */
export function MessageStep({ task, advance, closed }: StepScreenProps & ClosedTask) {
  return <ReadStep task={task} label={task.start} advance={advance} closed={closed} />;
}

type ReadStepProps = Pick<StepScreenProps, "task" | "advance"> & ClosedTask & { label?: string };

function ReadStep({ task, label, advance, closed }: ReadStepProps) {
  return (
    <div className="content-step">
      <LessonContent page={task} />
      {closed?.action !== "hide" && (
        <Button
          disabled={closed !== undefined}
          size="large"
          variant="outlined"
          startIcon={<FaIcon icon="far fa-check" />}
          onClick={() => advance(1)}
        >
          {closed?.message || label || <FormattedMessage id="guided.read" defaultMessage="I read it" />}
        </Button>
      )}
    </div>
  );
}
