import { IconButton, Tooltip } from "@mui/material";
import { useIntl } from "react-intl";
import { Platform } from "../../core/support/Platform";
import FaIcon from "../../ui/components/FaIcon";
import UserAvatar from "../../ui/components/UserAvatar";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
import { isManagedLine } from "../channels/ChannelListRow";
import { channelActions } from "./channelActions";
import ManagedStatusButtons from "./ManagedStatusButtons";

export type ChannelButtonsProps = {
  channel: ChannelDisplay;
  /** Shows who is in the channel. */
  onManage: () => void;
  /** Takes the person off the contacts. */
  onArchive: (peerId: string) => void;
};

/** What can be done with the open channel, by its kind. */
export default function ChannelButtons({ channel, onManage, onArchive }: ChannelButtonsProps) {
  const { formatMessage } = useIntl();
  const peer = channelActions.peerOf(channel);
  const button = (label: string, icon: string, action: () => void) => (
    <Tooltip title={Platform.isWeb ? label : ""}>
      <IconButton aria-label={label} onClick={action} sx={{ width: 44, height: 44, fontSize: 18 }}>
        <FaIcon icon={icon} />
      </IconButton>
    </Tooltip>
  );
  return (
    <div className="channel-buttons">
      {channelActions.hasMembers(channel) &&
        button(
          formatMessage({ id: "chat.members", defaultMessage: "Members" }),
          "fal fa-user-friends",
          onManage,
        )}
      {isManagedLine(channel) && <ManagedStatusButtons channel={channel} />}
      {peer && (
        <>
          {button(formatMessage({ id: "chat.archive", defaultMessage: "Archive" }), "far fa-archive", () =>
            onArchive(peer),
          )}
          <UserAvatar id={peer} size={36} profilePopup />
        </>
      )}
    </div>
  );
}
