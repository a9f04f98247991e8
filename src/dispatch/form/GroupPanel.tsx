import { Accordion, AccordionDetails, AccordionSummary, Box, Stack } from "@mui/material";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";

type GroupPanelProps = {
  name: string;
  /** Nothing for a group that no rule calls done. */
  isDone?: boolean;
  children: ReactNode;
};

/** The fields of one group, folded away until somebody comes to them. */
export default function GroupPanel({ name, isDone, children }: GroupPanelProps) {
  const { formatMessage } = useIntl();
  const done = formatMessage({ id: "label.done", defaultMessage: "Done" });
  return (
    <Accordion
      disableGutters
      variant="outlined"
      sx={{ borderRadius: "var(--radius)", "&::before": { display: "none" } }}
    >
      <AccordionSummary expandIcon={<FaIcon icon="far fa-chevron-down" />}>
        <Stack direction="row" spacing={1.5} sx={{ alignItems: "center" }}>
          {isDone !== undefined && (
            <Box
              component="span"
              role={isDone ? "img" : undefined}
              aria-label={isDone ? done : undefined}
              sx={{ color: isDone ? "success.main" : "text.disabled" }}
            >
              <FaIcon icon={isDone ? "fas fa-check-circle" : "far fa-circle"} />
            </Box>
          )}
          <span>{name}</span>
        </Stack>
      </AccordionSummary>
      <AccordionDetails>
        <Stack spacing={2.5}>{children}</Stack>
      </AccordionDetails>
    </Accordion>
  );
}
