import { useEffect, useState } from "react";
import { Navigate, useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { LocalStore } from "../../core/support/LocalStore";
import { StorageKeys } from "../../core/support/StorageKeys";
import ChannelColumn from "../channels/ChannelColumn";
import { ChannelNames } from "../channels/ChannelNames";
import { useChannel } from "../channels/useChannel";
import ChannelPropertiesDialog from "../members/ChannelPropertiesDialog";
import ChannelButtons from "./ChannelButtons";
import ChatView from "./ChatView";
import { channelActions } from "./channelActions";

/** The org's chats beside the one that is open. */
export default function ChatScreenWeb({ channel: channelId }: { channel?: string }) {
  const { channel } = useChannel(channelId);
  const [managed, setManaged] = useState<string>();
  const goTo = useNavigate();

  useEffect(() => {
    if (channelId) LocalStore.Instance.setOrgItem(StorageKeys.lastChannel, channelId);
  }, [channelId]);

  if (!channelId) {
    const last = LocalStore.Instance.getOrgItem(StorageKeys.lastChannel) ?? AppContext.selfChannel;
    return <Navigate replace to={`/${AppContext.orgId}/chat/${last}`} />;
  }
  return (
    <div className="chat-screen" style={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header) }}>
      <ChannelColumn channel={channelId} className="chat-screen-list" />
      <div className="chat-view">
        <header className="chat-header">
          <h1>{ChannelNames.nameFromChannel(channel)}</h1>
          {channel && (
            <ChannelButtons
              channel={channel}
              onManage={() => setManaged(channelId)}
              onArchive={async (peerId) => {
                await channelActions.archive(peerId);
                goTo(-1);
              }}
            />
          )}
        </header>
        <ChatView channelId={channelId} channel={channel} />
      </div>
      {managed && <ChannelPropertiesDialog channelId={managed} onClose={() => setManaged(undefined)} />}
    </div>
  );
}
