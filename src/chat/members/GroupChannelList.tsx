import { FormattedMessage } from "react-intl";
import Empty from "../../ui/components/Empty";
import FaIcon from "../../ui/components/FaIcon";
import { ChannelKind } from "../channels/ChannelKind";
import { useChannelList } from "../channels/channelRecords";

const shownKinds: string[] = [ChannelKind.Group, ChannelKind.Adhoc];

/** The chats of several people, those that members made among them. */
export default function GroupChannelList({ select }: { select: (channelId: string) => void }) {
  const groups = useChannelList()
    .filter(({ kind }) => shownKinds.includes(kind))
    .sort((a, b) => (a.name ?? "").localeCompare(b.name ?? ""));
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
    </button>
  ));
}
