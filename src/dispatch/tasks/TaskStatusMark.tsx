import { Box, Fade } from "@mui/material";
import type { ProgramStatus } from "../../core/programs/ProgramStatus";
import DelayedRender from "../../ui/components/DelayedRender";
import FaIcon from "../../ui/components/FaIcon";

const icons: Record<ProgramStatus, string> = {
  new: "far fa-circle",
  partial: "fas fa-adjust fa-rotate-270",
  complete: "fas fa-check-circle",
  lock: "fas fa-lock",
};

/** How far a task is, at the edge of its circle. */
export default function TaskStatusMark({ status }: { status: ProgramStatus | "none" }) {
  if (status === "none") return null;
  return (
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
  );
}
