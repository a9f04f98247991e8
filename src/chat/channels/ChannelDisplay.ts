import type { Channel } from "./ChannelService";
import type { ChannelSetting } from "./ChannelSettingsService";

/** One line of the org's list of chats. */
export type ChannelDisplay = {
  channelId: string;
  kind: string;
  ref?: Channel | ChannelSetting;
  /** The other person of a direct channel, whose name is drawn from it. */
  userId?: string;
  name?: string | null;
  message?: string | null;
  lastWrite?: string | null;
  icon?: string | null;
  editPermission?: string | null;
  writePermission?: string | null;
  ownerId?: string | null;
  managedStatus?: string | null;
  managedLatest?: string | null;
};

export function channelToDisplay(channel: Partial<Channel>): ChannelDisplay {
  const { id, kind, name, lastMessage, lastWrite, icon, editPermission } = channel;
  const { writePermission, ownerId, managedStatus, managedLatest } = channel;
  return {
    ref: channel as Channel,
    channelId: id ?? "",
    kind: kind ?? "",
    name,
    message: lastMessage,
    lastWrite,
    icon,
    editPermission,
    writePermission,
    ownerId,
    managedStatus,
    managedLatest,
  };
}
