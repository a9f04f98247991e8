import { Box } from "@mui/material";
import { FormattedMessage } from "react-intl";
import RosterList from "../../people/roster/RosterList";
import Empty from "../../ui/loading/Empty";
import type { ProgramTabProps } from "./ProgramTabs";

export default function ProgramClanTab({ program: { cohortId }, margin }: ProgramTabProps) {
  if (!cohortId)
    return (
      <Empty icon="users" title={<FormattedMessage id="programs.no-clan" defaultMessage="No clan yet" />} />
    );
  return (
    <Box sx={{ px: 2 }}>
      <RosterList query={`given cohort [${cohortId}] sort by first`} filter="first" height={margin} />
    </Box>
  );
}
