import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/EventBus";

const statuses = new Map<string, string>();
signedOut.listen(() => statuses.clear());

/** How far the handling of the managed channels is, with what changed on this device since the last list. */
export const managedStatuses = {
  get: (channelId: string): string | undefined => statuses.get(channelId),

  /** Takes over what the server's list says, without an announcement. */
  learn(channelId: string, status: string | null | undefined): void {
    if (status) statuses.set(channelId, status);
    else statuses.delete(channelId);
  },

  /** Answers with the function that takes the change back. */
  change(channelId: string, status: string): () => void {
    const before = statuses.get(channelId);
    const apply = (next?: string) => {
      managedStatuses.learn(channelId, next);
      EventBus.send(EventBus.ChannelRefreshManaged, channelId);
    };
    apply(status);
    return () => {
      // Whoever chose another one meanwhile keeps it.
      if (statuses.get(channelId) === status) apply(before);
    };
  },
};
