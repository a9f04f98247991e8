import { FormattedMessage } from "react-intl";
import { useUnreadStats } from "../../unread/unreadStats";
import type { ChannelDisplay } from "../ChannelDisplay";
import { ChannelKind } from "../ChannelKind";
import { ChannelKindView } from "../ChannelKindView";
import { ChannelListItem } from "../ChannelListRow";

export type ManagedChannelsEntryProps = { ls: readonly ChannelDisplay[]; onToggle: (open: boolean) => void };

/** Leads to the channels that other people opened and the signed-in person handles. */
export default function ManagedChannelsEntry({ ls, onToggle }: ManagedChannelsEntryProps) {
  const { orgList } = useUnreadStats();
  if (ls.length === 0) return null;
  const count = orgList
    .filter(({ kind }) => kind === ChannelKind.Managed)
    .reduce((sum, entry) => sum + (entry.count ?? 0), 0);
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
