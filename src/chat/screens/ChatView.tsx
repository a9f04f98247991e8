import { useEffect, useState } from "react";
import { FormattedMessage } from "react-intl";
import { DesktopNotifier } from "../../core/device/DesktopNotifier";
import { AppContext } from "../../core/server/AppContext";
import { Permission } from "../../core/support/records/Permission";
import { useStore, useStorePart } from "../../core/support/state/Store";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { WorkflowInbox } from "../../ui/embedded";
import ReadingArea from "../../ui/layout/ReadingArea";
import Empty from "../../ui/loading/Empty";
import { type ChannelDisplay, isClosed } from "../channels/ChannelDisplay";
import { ChannelKind } from "../channels/ChannelKind";
import ChatEntry from "../composer/ChatEntry";
import type { ChatPanel } from "../conversation/ChatPanel";
import ChatScroll from "../conversation/ChatScroll";
import { useChatPanel } from "../conversation/useChatPanel";
import { SendQueue } from "../transport/SendQueue";
import { useOpenChannel } from "../unread/useOpenChannel";
import StartMeetingDialog from "./StartMeetingDialog";
import { startMeeting } from "./startMeeting";
import "./screens.css";

type ChatViewProps = {
  channelId: string;
  /** Missing until it is found. */
  channel?: ChannelDisplay;
  /** The chat was deleted, or the signed-in person was taken out of it. */
  isGone?: boolean;
  /** Whether the list of chats lies over it. */
  isCovered?: boolean;
  /** Leaves the chat, on phones. */
  close?: () => void;
};

const mayWrite = (channel: ChannelDisplay) =>
  channel.kind !== ChannelKind.Self &&
  !isClosed(channel) &&
  (channel.writePermission !== Permission.WriteSystem || AppContext.isAdmin);

/** What the channel says, and the place to answer. */
export default function ChatView(props: ChatViewProps) {
  if (props.channelId === ChannelKind.Inbox) return <InboxPane />;
  return <Conversation key={props.channelId} {...props} />;
}

const inboxOptions = { dispatchFormat: "expanded-no-header" };

function InboxPane() {
  return (
    <ReadingArea text="inbox" className="inbox-area" margin="100%">
      <div>
        <WorkflowInbox className="inbox-pane" opts={inboxOptions} />
      </div>
    </ReadingArea>
  );
}

function Conversation({ channelId, channel, isGone, isCovered, close }: ChatViewProps) {
  const panel = useChatPanel(channelId);
  const isEmpty = useStorePart(panel, ({ packets }) => packets.length === 0);
  const [isMeeting, setMeeting] = useState(false);
  const isActivity = channelId === AppContext.selfChannel;
  const isEditable = channel ? mayWrite(channel) : !isGone;
  useSendSound(channelId);

  if (isGone && isEmpty) return <ClosedChat />;
  return (
    <>
      <Messages
        panel={panel}
        kind={channel?.kind}
        isActivity={isActivity}
        isEditable={isEditable}
        isCovered={isCovered}
      />
      {!isActivity && (
        <ChatEntry
          channelId={channelId}
          channel={channel}
          isEditable={isEditable}
          startSend={() => setMeeting(true)}
          onClose={close}
        />
      )}
      <StartMeetingDialog
        open={isMeeting}
        onCancel={() => setMeeting(false)}
        onClose={(title) => {
          setMeeting(false);
          void startMeeting(channelId, title);
        }}
      />
    </>
  );
}

type MessagesProps = {
  panel: ChatPanel;
  kind?: string;
  isActivity: boolean;
  isEditable: boolean;
  isCovered?: boolean;
};

/** Drawn apart from the rest of the chat, which no new message changes. */
function Messages({ panel, isCovered, ...props }: MessagesProps) {
  const lastRead = useOpenChannel(panel.channelId, useStore(panel), isCovered);
  return <ChatScroll panel={panel} lastRead={lastRead} {...props} />;
}

function ClosedChat() {
  // The next visit must not begin here again.
  useEffect(() => LocalStore.Instance.removeOrgObject(StorageKeys.lastChannel), []);
  return (
    <Empty
      icon="comments"
      title={<FormattedMessage id="chat.connect-failed" defaultMessage="The chat could not be opened" />}
    />
  );
}

function useSendSound(channelId: string): void {
  useEffect(
    () =>
      SendQueue.listen(({ lane, state, files }) => {
        if (lane === channelId && state === "sent" && files.length === 0) DesktopNotifier.playSend();
      }),
    [channelId],
  );
}
