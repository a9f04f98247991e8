import type { UnreadStats } from "../unread/unreadStats";
import { ChannelKind } from "./ChannelKind";

/** How much is unread in a channel. A direct channel belongs to every org that two people share. */
export const countOf = (channelId: string, { orgList, globalList }: UnreadStats): number | null | undefined =>
  orgList.find(({ id }) => id === channelId)?.count ??
  globalList.find(({ id, kind }) => id === channelId && kind === ChannelKind.Direct)?.count;
