import { Badge, List, ListItemButton, ListItemText } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { Link } from "react-router";
import { ChannelNames } from "../../chat/channels/ChannelNames";
import { useChannelList } from "../../chat/channels/channelRecords";
import { useAppContext } from "../../core/server/useSession";
import { findChannels } from "./findChannels";
import NoneFound from "./NoneFound";
import SearchSectionHeader from "./SearchSectionHeader";

export default function ChannelSearchResults({ filter }: { filter: string }) {
  const channels = findChannels(useChannelList(), filter);
  const { orgId } = useAppContext();
  return (
    <section>
      <SearchSectionHeader>
        <FormattedMessage id="search.channels" defaultMessage="Channels" />
      </SearchSectionHeader>
      <List disablePadding>
        {channels.map((channel) => (
          <ListItemButton key={channel.channelId} component={Link} to={`/${orgId}/chat/${channel.channelId}`}>
            <ListItemText
              primary={ChannelNames.nameFromChannel(channel)}
              secondary={channel.message}
              slotProps={{ primary: { noWrap: true }, secondary: { noWrap: true } }}
            />
            <Badge color="secondary" badgeContent={channel.unread} />
          </ListItemButton>
        ))}
      </List>
      {channels.length === 0 && <NoneFound />}
    </section>
  );
}
