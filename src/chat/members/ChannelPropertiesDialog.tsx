import { useState } from "react";
import RosterList from "../../people/roster/RosterList";
import { useChannel } from "../channels/useChannel";
import ChannelUsersEditor from "./ChannelUsersEditor";
import { mayEditMembers } from "./mayEditMembers";
import PeopleDialog from "./PeopleDialog";

type ChannelPropertiesDialogProps = { channelId: string; onClose: () => void };

/** Who is in the open chat. */
export default function ChannelPropertiesDialog({ channelId, onClose }: ChannelPropertiesDialogProps) {
  const { channel } = useChannel(channelId);
  const [isDirty, setDirty] = useState(false);
  return (
    <PeopleDialog
      open
      close={onClose}
      confirm={isDirty}
      title={channel && [channel.name, channel.kind].filter(Boolean).join(" | ")}
    >
      {channel &&
        (mayEditMembers(channel) ? (
          <ChannelUsersEditor channel={channel} onDirty={setDirty} />
        ) : (
          <RosterList query={`given channel [${channelId}]`} height="100%" />
        ))}
    </PeopleDialog>
  );
}
