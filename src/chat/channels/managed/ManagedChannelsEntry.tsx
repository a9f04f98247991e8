/*
 * Draws the one line in the chat list that opens the managed channels, with the sum of their
 * unread messages. The sum comes from the shared channel list and not from the given lines, so it
 * can be higher than what those lines hold.
 */
import { FormattedMessage } from "react-intl";
import type { ChannelDisplay } from "../ChannelDisplay";
import { ChannelKind } from "../ChannelKind";
import { ChannelKindView } from "../ChannelKindView";
import { ChannelListItem } from "../ChannelListRow";
import { useChannelList } from "../channelRecords";

type ManagedChannelsEntryProps = { ls: readonly ChannelDisplay[]; onToggle: (open: boolean) => void };

/** Leads to the channels that other people opened and the signed-in person handles. */
export default function ManagedChannelsEntry({ ls, onToggle }: ManagedChannelsEntryProps) {
  // Those that the person opened themselves count too.
  const count = useChannelList()
    .filter(({ kind }) => kind === ChannelKind.Managed)
    .reduce((sum, { unread = 0 }) => sum + unread, 0);
  // This has to stay below the hook: React needs the same hooks on each drawing, also when there
  // is nothing to show.
  if (ls.length === 0) return null;
  return (
    <ChannelListItem
      image={ChannelKindView.iconForChat("far fa-users-cog")}
      name={<FormattedMessage id="chat.managed-channels" defaultMessage="Managed channels" />}
      message={<FormattedMessage id="chat.managed-about" defaultMessage="connections from other users" />}
      count={count}
      onClick={() => onToggle(true)}
    />
  );
}
