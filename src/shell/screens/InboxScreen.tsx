import { Box } from "@mui/material";
import { useSession } from "../../core/server/useSession";
import ScreenTitle from "../../ui/components/ScreenTitle";
import { WorkflowInbox } from "../../ui/embedded";

export default function InboxScreen({ opts }: { opts?: string }) {
  const session = useSession();
  return (
    <Box sx={{ p: { xs: 2, md: 3 } }}>
      <ScreenTitle id="title.inbox" label="Your inbox" />
      <WorkflowInbox opts={opts ? session.getNavigationOptions(opts) : undefined} />
    </Box>
  );
}
