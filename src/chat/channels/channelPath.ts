import { AppContext } from "../../core/server/AppContext";
import { ChannelId } from "../../core/support/records/ChannelId";
import { ChannelKind } from "./ChannelKind";

/** Where a chat opens: in its own org, which the shell opens first. Two people's own chat belongs to none. */
export function channelPath(channelId: string, kind?: string | null, orgId?: string | null): string {
  const org = (kind !== ChannelKind.Direct && orgId) || AppContext.orgId || "~";
  const self = kind === ChannelKind.Self ? ChannelId.xorUid(AppContext.userId, org) : undefined;
  return `/${org}/chat/${self ?? channelId}`;
}
