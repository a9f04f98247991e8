import { IconButton, Tooltip } from "@mui/material";
import { useIntl } from "react-intl";
import { Platform } from "../../core/support/platform/Platform";
import UserAvatar from "../../ui/avatars/UserAvatar";
import FaIcon from "../../ui/icons/FaIcon";
import { useMoveOnce } from "../../ui/layout/useMoveOnce";
import { type ChannelDisplay, userFromDirect } from "../channels/ChannelDisplay";
import { ChannelKind } from "../channels/ChannelKind";
import { isManagedLine } from "../channels/ChannelListRow";
import { archiveChat } from "./archiveChat";
import ManagedStatusButtons from "./ManagedStatusButtons";

type ChannelButtonsProps = {
  channel: ChannelDisplay;
  /** Shows who is in the channel. */
  onManage: () => void;
  /** Leaves the chat, which is archived. */
  onArchived: () => void;
};

const withMembers: string[] = [ChannelKind.Group, ChannelKind.Org, ChannelKind.Adhoc];

/** What can be done with the open channel, by its kind. Another channel gets other ones. */
export default function ChannelButtons({ channel, onManage, onArchived }: ChannelButtonsProps) {
  const { formatMessage } = useIntl();
  const moveOnce = useMoveOnce();
  const peer = channel.kind === ChannelKind.Direct && userFromDirect(channel.channelId);
  const button = (label: string, icon: string, action: () => void) => (
    <Tooltip title={Platform.isWeb ? label : ""}>
      <IconButton aria-label={label} onClick={action} sx={{ width: 44, height: 44, fontSize: 18 }}>
        <FaIcon icon={icon} />
      </IconButton>
    </Tooltip>
  );
  return (
    <div className="channel-buttons">
      {withMembers.includes(channel.kind) &&
        button(
          formatMessage({ id: "chat.members", defaultMessage: "Members" }),
          "fal fa-user-friends",
          onManage,
        )}
      {isManagedLine(channel) && <ManagedStatusButtons channelId={channel.channelId} />}
      {peer && (
        <>
          {button(formatMessage({ id: "chat.archive", defaultMessage: "Archive" }), "far fa-archive", () =>
            archiveChat(channel.channelId, () => moveOnce(onArchived)),
          )}
          <UserAvatar id={peer} size={36} profilePopup />
        </>
      )}
    </div>
  );
}
