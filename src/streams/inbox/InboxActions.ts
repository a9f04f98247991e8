import { accepted } from "../../core/server/accepted";
import { EventBus } from "../../core/support/EventBus";
import { Log } from "../../core/support/Log";
import { InboxService } from "../../dispatch/inbox/InboxService";
import { notices } from "../../ui/components/notices";

/** Milliseconds: the server works on a step after it has answered. */
const settleTime = 1200;

/** Moves entries of the inbox. Each answers whether the server took the change. */
export const InboxActions = {
  /** Lets every inbox on the screen load again. */
  inboxAdvanced(): void {
    setTimeout(() => EventBus.send(EventBus.InboxLatestChange), settleTime);
  },

  async advanceStep(id: string, from: string, to: string | undefined, payload?: string): Promise<boolean> {
    return !to || change(InboxService.Instance.advanceStep(id, from, to, payload));
  },

  async updateStatus(id: string, status: string): Promise<boolean> {
    const { UnreadCounter } = await import("../../chat/unread/UnreadCounter");
    UnreadCounter.Instance.refreshInboxNumbers();
    return change(InboxService.Instance.updateInboxStatus(id, status));
  },
};

async function change(sent: Promise<{ data?: object | null }>): Promise<boolean> {
  try {
    if (accepted(await sent)) {
      InboxActions.inboxAdvanced();
      return true;
    }
  } catch (failure) {
    Log.error(failure);
  }
  notices.show({ id: "inbox.not-saved", defaultMessage: "That could not be saved. Please try again." });
  return false;
}
