import { IconButton } from "@mui/material";
import { useEffect, useState } from "react";
import { useIntl } from "react-intl";
import { Navigate } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import { AppContext } from "../../core/server/AppContext";
import { Keyboard } from "../../core/start/Keyboard";
import { useBodyCss } from "../../core/support/brand/BodyCss";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import FaIcon from "../../ui/icons/FaIcon";
import { useLeaveTo } from "../../ui/layout/useLeaveTo";
import { ChannelNames } from "../channels/ChannelNames";
import { useChannel } from "../channels/useChannel";
import GroupChatsDialog from "../members/GroupChatsDialog";
import ChannelButtons from "./ChannelButtons";
import ChatView from "./ChatView";
import { useRoomAboveKeyboard } from "./useRoomAboveKeyboard";

/** One chat over the whole screen. */
export default function ChatScreenMobile({ channel: channelId }: { channel?: string }) {
  const { formatMessage } = useIntl();
  const { channel, isGone } = useChannel(channelId);
  const [managed, setManaged] = useState<string>();
  useBodyCss("chat");
  const room = useRoomAboveKeyboard();
  const list = `/${AppContext.orgId}/channels`;
  const push = useLeaveTo(list);

  useEffect(() => {
    if (channelId) LocalStore.Instance.setOrgItem(StorageKeys.lastChannel, channelId);
  }, [channelId]);

  const leave = () => {
    Keyboard.closeKeyboard();
    NativeBridge.pathTransition(list, { push });
  };

  if (!channelId) return <Navigate replace to={list} />;
  return (
    <div className="chat-view chat-view-phone" style={room}>
      <header className="chat-header">
        <IconButton
          aria-label={formatMessage({ id: "button.back", defaultMessage: "Back" })}
          onClick={leave}
          sx={{ width: 48, height: 48, fontSize: 18 }}
        >
          <FaIcon icon="far fa-arrow-left" />
        </IconButton>
        {/* biome-ignore lint/a11y/useKeyWithClickEvents: the button before it does the same from the keyboard */}
        <h1 onClick={leave}>{ChannelNames.nameFromChannel(channel)}</h1>
        {channel && (
          <ChannelButtons
            key={channelId}
            channel={channel}
            onManage={() => setManaged(channelId)}
            onArchived={leave}
          />
        )}
      </header>
      <ChatView channelId={channelId} channel={channel} isGone={isGone} close={leave} />
      <GroupChatsDialog open={Boolean(managed)} start={managed} close={() => setManaged(undefined)} />
    </div>
  );
}
