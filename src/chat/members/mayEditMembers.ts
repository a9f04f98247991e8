import { AppContext } from "../../core/server/AppContext";
import { Permission } from "../../core/support/records/Permission";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
import { ChannelKind } from "../channels/ChannelKind";

/** Whether the signed-in person decides who is in a chat. A group's chat has the group's members. */
export function mayEditMembers({ kind, editPermission, ownerId }: ChannelDisplay): boolean {
  if (kind === ChannelKind.Group || editPermission === Permission.EditSystem) return false;
  // Not every platform says who made a chat. The server still decides.
  return (
    editPermission !== Permission.EditSelf || !ownerId || ownerId === AppContext.userId || AppContext.isAdmin
  );
}
