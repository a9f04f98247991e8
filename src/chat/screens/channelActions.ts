import { notices } from "../../ui/components/notices";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
import { ChannelKind } from "../channels/ChannelKind";
import { ChannelListService } from "../channels/ChannelListService";
import { ChannelSettingsService } from "../channels/ChannelSettingsService";

const withMembers: string[] = [ChannelKind.Group, ChannelKind.Org, ChannelKind.Adhoc];

/** What the bar above a chat offers for its channel. */
export const channelActions = {
  hasMembers: ({ kind }: ChannelDisplay): boolean => withMembers.includes(kind),
  peerOf: ({ kind, channelId }: ChannelDisplay): string | undefined =>
    kind === ChannelKind.Direct ? ChannelListService.userFromDirect(channelId) : undefined,

  /** Takes the other person of a direct channel off the contacts. */
  archive: (peerId: string): Promise<void> =>
    ChannelSettingsService.Instance.modifyList([], [peerId]).catch(() =>
      notices.show({ id: "chat.archive-failed", defaultMessage: "The chat could not be archived" }),
    ),
};
