import { ChannelId } from "../../core/support/records/ChannelId";
import { currentContext } from "../../core/support/records/currentContext";
import { EntityStatus } from "../../core/support/records/EntityStatus";
import { ChannelKind } from "./ChannelKind";
import type { Channel } from "./ChannelService";
import type { ChannelSetting } from "./ChannelSettingsService";

/** All that is known of a channel. */
export type ChannelDisplay = {
  channelId: string;
  kind: string;
  /** Whether it is among the person's chats: one that they archived is not. Missing until the channel was read. */
  isListed?: boolean;
  /** The other person of a direct channel, whose name is drawn from it. */
  userId?: string;
  name?: string | null;
  status?: string | null;
  /** The last one, and when it was written. */
  message?: string | null;
  lastWrite?: string | null;
  /** How many messages wait to be read, and up to when the others were; missing until the server has counted. */
  unread?: number;
  lastRead?: string | null;
  icon?: string | null;
  editPermission?: string | null;
  writePermission?: string | null;
  ownerId?: string | null;
  managedStatus?: string | null;
  managedLatest?: string | null;
};

/** Nobody writes there any more, until it is opened again. */
export const isClosed = ({ status }: { status?: string | null }): boolean => status === EntityStatus.Retired;

/** The other person of a direct channel. */
export const userFromDirect = (channelId?: string | null): string =>
  ChannelId.xorUid(currentContext.userId, channelId) ?? "";

export function channelToDisplay(channel: Partial<Channel>): ChannelDisplay {
  const { id, kind, name, status, lastMessage, lastWrite, icon, editPermission } = channel;
  const { writePermission, ownerId, managedStatus, managedLatest } = channel;
  return {
    channelId: id ?? "",
    kind: kind ?? "",
    name,
    status,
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

export const contactToDisplay = ({ channelId, kind, lastMessage, lastWrite }: ChannelSetting) => ({
  channelId: channelId!,
  kind: kind ?? ChannelKind.Direct,
  isListed: true,
  message: lastMessage,
  lastWrite,
});
