import type { ChannelRow } from "./findChannels";

const noChannels: readonly ChannelRow[] = [];

/** The org's chat channels. This version of the client has no chat yet, and so none. */
export const useChannels = (): readonly ChannelRow[] => noChannels;
