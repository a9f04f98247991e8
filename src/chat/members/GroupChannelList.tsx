import { FormattedMessage } from "react-intl";
import Empty from "../../ui/components/Empty";
import FaIcon from "../../ui/components/FaIcon";
import { ChannelKind } from "../channels/ChannelKind";
import { ChannelListService, useChannelList } from "../channels/ChannelListService";
import type { GroupChat } from "./GroupChatsDialog";

const shownKinds: string[] = [ChannelKind.Group, ChannelKind.Adhoc];

/** The chats of several people, those that members made among them. */
export default function GroupChannelList({ select }: { select: (channel: GroupChat) => void }) {
  useChannelList();
  const groups = ChannelListService.Instance.channelGroupList
    .filter(({ kind }) => shownKinds.includes(kind ?? ""))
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
      key={channel.id}
      type="button"
      className="plain-button group-line"
      onClick={() => select(channel)}
    >
      <FaIcon icon="fal fa-users" />
      <span dir="auto">{channel.name}</span>
    </button>
  ));
}
