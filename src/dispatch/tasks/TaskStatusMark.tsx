/*
 * Shows a task's status twice: as a hidden name for screen readers, there from the first render,
 * and as a small icon that comes later. The icon's delay of 2000 equals the fade time of the
 * circle in TaskCircle, so it follows the circle. It needs a positioned parent to sit on.
 */
import { Box, Fade } from "@mui/material";
import { defineMessages, useIntl } from "react-intl";
import type { ProgramStatus } from "../../core/programs/ProgramStatus";
import FaIcon from "../../ui/icons/FaIcon";
import DelayedRender from "../../ui/loading/DelayedRender";

const names = defineMessages({
  new: { id: "task.new", defaultMessage: "To do" },
  partial: { id: "task.partial", defaultMessage: "Begun" },
  complete: { id: "task.complete", defaultMessage: "Done" },
  lock: { id: "task.lock", defaultMessage: "Locked" },
  unknown: { id: "task.unknown", defaultMessage: "Not known yet" },
});

/**
 * The record type makes a status without an icon a compile error.
 */
const icons: Record<ProgramStatus, string> = {
  new: "far fa-circle",
  partial: "fas fa-adjust fa-rotate-270",
  complete: "fas fa-check-circle",
  lock: "fas fa-lock",
  unknown: "far fa-question-circle",
};

/** How far a task is, at the edge of its circle. */
export default function TaskStatusMark({ status }: { status: ProgramStatus | "none" }) {
  // The hook stands before the early return, as React needs the same hooks on every render.
  const { formatMessage } = useIntl();
  if (status === "none") return null;
  // A status that the tables don't know at run time is named and drawn as "new".
  return (
    <>
      {/* Whoever goes by ear is at a task as soon as they come back to its day. */}
      <span role="img" aria-label={formatMessage(names[status] ?? names.new)} className="visually-hidden" />
      <DelayedRender delay={2000}>
        <Fade in appear>
          <Box
            sx={{
              position: "absolute",
              insetInlineEnd: -4,
              bottom: -2,
              display: "grid",
              placeItems: "center",
              width: 24,
              height: 24,
              borderRadius: "50%",
              color: "secondary.main",
              bgcolor: "background.paper",
              boxShadow: 1,
            }}
          >
            <FaIcon icon={icons[status] ?? icons.new} />
          </Box>
        </Fade>
      </DelayedRender>
    </>
  );
}
