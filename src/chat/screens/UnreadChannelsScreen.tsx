import { Box } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import Empty from "../../ui/loading/Empty";
import UnreadStatList from "../channels/UnreadStatList";
import { useUnreadStats } from "../unread/unreadStats";

/** Whatever waits to be read, in all orgs of the person. */
export default function UnreadChannelsScreen() {
  const { globalList, isKnown } = useUnreadStats();
  return (
    <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header), overflowY: "auto" }}>
      <div className="unread-screen">
        <ScreenTitle className="m-3" id="chat.unread-channels" label="Unread channels" />
        <UnreadStatList stats={globalList} />
        {isKnown && globalList.length === 0 && (
          <Empty
            icon="umbrella-beach"
            title={<FormattedMessage id="chat.all-read" defaultMessage="You have read everything" />}
          />
        )}
      </div>
    </Box>
  );
}
