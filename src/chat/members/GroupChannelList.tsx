import { FormattedMessage } from "react-intl";
import { useStore } from "../../core/support/state/Store";
import { compareNames } from "../../core/support/texts/texts";
import FaIcon from "../../ui/icons/FaIcon";
import Empty from "../../ui/loading/Empty";
import { type ChannelDisplay, isClosed } from "../channels/ChannelDisplay";
import { ChannelKind } from "../channels/ChannelKind";
import { channelRecords } from "../channels/channelRecords";
import { mayEditMembers } from "./mayEditMembers";

const shownKinds: string[] = [ChannelKind.Group, ChannelKind.Adhoc];
const closedKinds: string[] = [ChannelKind.Adhoc, ChannelKind.Org];

/** Whoever may open a closed chat again finds it here. */
const isFound = (channel: ChannelDisplay) =>
  isClosed(channel)
    ? closedKinds.includes(channel.kind) && mayEditMembers(channel)
    : shownKinds.includes(channel.kind) && channel.isListed;

/** The chats of several people, those that members made among them. */
export default function GroupChannelList({ select }: { select: (channelId: string) => void }) {
  const groups = [...useStore(channelRecords).values()]
    .filter(isFound)
    .sort((a, b) => compareNames(a.name ?? "", b.name ?? ""));
  if (groups.length === 0) {
    return (
      <Empty
        icon="users"
        title={<FormattedMessage id="chat.no-groups" defaultMessage="There is no group chat yet" />}
      />
    );
  }
  return groups.map((channel) => (
    <button
      key={channel.channelId}
      type="button"
      className="plain-button group-line"
      onClick={() => select(channel.channelId)}
    >
      <FaIcon icon="fal fa-users" />
      <span dir="auto">{channel.name}</span>
      {isClosed(channel) && (
        <small className="text-muted">
          <FormattedMessage id="chat.closed" defaultMessage="Closed" />
        </small>
      )}
    </button>
  ));
}
