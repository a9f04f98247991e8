import { useState } from "react";
import { Permission } from "../../core/support/Permission";
import RosterList from "../../people/roster/RosterList";
import { ChannelKind } from "../channels/ChannelKind";
import { useChannel } from "../channels/useChannel";
import ChannelUsersEditor from "./ChannelUsersEditor";
import PeopleDialog from "./PeopleDialog";

type ChannelPropertiesDialogProps = { channelId: string; onClose: () => void };

/** Who is in the open chat. */
export default function ChannelPropertiesDialog({ channelId, onClose }: ChannelPropertiesDialogProps) {
  const channel = useChannel(channelId);
  const [isDirty, setDirty] = useState(false);
  const isFixed = channel?.editPermission === Permission.EditSystem || channel?.kind === ChannelKind.Group;
  return (
    <PeopleDialog
      open
      close={onClose}
      confirm={isDirty}
      title={channel && [channel.name, channel.kind].filter(Boolean).join(" | ")}
    >
      {channel &&
        (isFixed ? (
          <RosterList query={`given channel [${channelId}]`} height="100%" />
        ) : (
          <ChannelUsersEditor channel={channel} onDirty={setDirty} />
        ))}
    </PeopleDialog>
  );
}
