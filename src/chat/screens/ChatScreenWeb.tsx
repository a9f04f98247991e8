import { IconButton, useMediaQuery } from "@mui/material";
import { useEffect, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { Navigate, useLocation, useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { hasSoftKeyboard } from "../../ui/focus/hasSoftKeyboard";
import FaIcon from "../../ui/icons/FaIcon";
import { onKeys } from "../../ui/keyboard/onKeys";
import ChannelColumn from "../channels/ChannelColumn";
import { ChannelNames } from "../channels/ChannelNames";
import { useChannel } from "../channels/useChannel";
import ChannelPropertiesDialog from "../members/ChannelPropertiesDialog";
import ChannelButtons from "./ChannelButtons";
import ChatView from "./ChatView";
import { useRoomAboveKeyboard } from "./useRoomAboveKeyboard";

const listOpen = "?list";

/** Whether it is a message that somebody has begun. The buttons "Pending" and "Done" have values, too. */
const isBegun = (part: EventTarget) => part instanceof HTMLTextAreaElement && part.value !== "";

/** The org's chats beside the one that is open. */
export default function ChatScreenWeb({ channel: channelId }: { channel?: string }) {
  const { channel, isGone } = useChannel(channelId);
  const [managed, setManaged] = useState<string>();
  // In a narrow window the list lies over the chat, until one is chosen. The browser's way back leads to it again.
  const { search, key } = useLocation();
  const isListOpen = search === listOpen;
  const isNarrow = useMediaQuery("(max-width: 700px)", { noSsr: true });
  const isCovered = isNarrow && isListOpen;
  const room = useRoomAboveKeyboard();
  const goTo = useNavigate();
  const { formatMessage } = useIntl();
  const list = useRef<HTMLDivElement>(null);
  const view = useRef<HTMLDivElement>(null);
  const title = useRef<HTMLHeadingElement>(null);
  /** All chats or messages lie between what is open and the list: too far for whoever goes by keyboard. */
  const goToList = () => {
    const find = (part: string) => list.current?.querySelector<HTMLElement>(part);
    // An answered chat moves up, and its list may be scrolled down.
    (find("[aria-current]") ?? find("[role=group]"))?.focus();
  };
  const leaveByKey = onKeys({ escape: goToList });

  useEffect(() => {
    if (channelId) LocalStore.Instance.setOrgItem(StorageKeys.lastChannel, channelId);
  }, [channelId]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each choice leads into its chat, also into the open one
  useEffect(() => {
    // Only a new field takes the focus from the list by itself, and the inbox has none.
    if (!list.current?.contains(document.activeElement)) return;
    const field = hasSoftKeyboard() ? null : view.current?.querySelector("textarea");
    (field ?? title.current)?.focus();
  }, [key]);

  if (!channelId) {
    const last = LocalStore.Instance.getOrgItem(StorageKeys.lastChannel) ?? AppContext.selfChannel;
    return <Navigate replace to={`/${AppContext.orgId}/chat/${last}`} />;
  }
  return (
    <div
      className={isListOpen ? "chat-screen chat-screen-choosing" : "chat-screen"}
      style={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header), ...room }}
    >
      <div ref={list} className="chat-screen-list">
        <ChannelColumn channel={isCovered ? undefined : channel} />
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: hears the keys of what is open */}
      <div
        ref={view}
        className="chat-view"
        // Whoever has begun to write stays.
        onKeyDown={(event) => isBegun(event.target) || leaveByKey(event)}
      >
        <header className="chat-header">
          <IconButton
            className="chat-screen-back"
            aria-label={formatMessage({ id: "channels.title", defaultMessage: "Channels" })}
            onClick={() => goTo(listOpen, { replace: true })}
            sx={{ width: 44, height: 44, fontSize: 18 }}
          >
            <FaIcon icon="far fa-arrow-left" />
          </IconButton>
          <h1 ref={title} tabIndex={-1}>
            {ChannelNames.nameFromChannel(channel)}
          </h1>
          {channel && (
            <ChannelButtons
              key={channelId}
              channel={channel}
              onManage={() => setManaged(channelId)}
              // A step back may lead out of the client, or to the same chat.
              onArchived={() =>
                goTo(`/${AppContext.orgId}/chat/${AppContext.selfChannel}`, { replace: true })
              }
            />
          )}
        </header>
        <ChatView channelId={channelId} channel={channel} isGone={isGone} isCovered={isCovered} />
      </div>
      {managed && <ChannelPropertiesDialog channelId={managed} onClose={() => setManaged(undefined)} />}
    </div>
  );
}
