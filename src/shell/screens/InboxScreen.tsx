import { Box } from "@mui/material";
import { useSession } from "../../core/server/useSession";
import ScreenTitle from "../../ui/components/ScreenTitle";
import { WorkflowInbox } from "../../ui/embedded";

export default function InboxScreen({ opts }: { opts?: string }) {
  const session = useSession();
  return (
    // The last line can be scrolled out from under the round button.
    <Box sx={{ p: { xs: 2, md: 3 }, pb: { xs: 11, md: 11 } }}>
      <ScreenTitle id="title.inbox" label="Your inbox" />
      <WorkflowInbox opts={opts ? session.getNavigationOptions(opts) : undefined} />
    </Box>
  );
}
