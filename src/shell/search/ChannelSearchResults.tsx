import { Box } from "@mui/material";
import { FormattedMessage } from "react-intl";
import ChannelListRow from "../../chat/channels/ChannelListRow";
import { useChannelList } from "../../chat/channels/channelRecords";
import FoundCount from "../../ui/lists/FoundCount";
import { findChannels } from "./findChannels";
import NoneFound from "./NoneFound";
import SearchSectionHeader from "./SearchSectionHeader";

export default function ChannelSearchResults({ filter }: { filter: string }) {
  const channels = findChannels(useChannelList(), filter);
  const title = <FormattedMessage id="search.channels" defaultMessage="Channels" />;
  return (
    <section>
      <FoundCount text={filter} found={channels.length} of={title} />
      <SearchSectionHeader>{title}</SearchSectionHeader>
      <Box sx={{ px: 0.5 }}>
        {channels.map((channel) => (
          <ChannelListRow key={channel.channelId} d={channel} />
        ))}
      </Box>
      {channels.length === 0 && <NoneFound />}
    </section>
  );
}
