import { EventBus } from "../../core/support/events/EventBus";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { InboxService } from "../../dispatch/inbox/InboxService";
import { notices } from "../../ui/notices/notices";
import { readInboxEntry } from "./readInbox";

/** Milliseconds: the server works on a step after it has answered. */
const settleTime = 1200;

/** Changes entries of the inbox. Each is over once every inbox on the screen loads what has become of the entry. */
export const InboxActions = {
  async inboxAdvanced(): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve, settleTime));
    EventBus.send(EventBus.InboxLatestChange);
  },

  /** Answers false when the entry could not be moved. */
  async advanceStep(id: string, from: string, to: string | undefined, payload?: string): Promise<boolean> {
    if (!to) return true;
    return change(id, InboxService.Instance.advanceStep(id, from, to, payload), (entry) => {
      if (entry?.ruleStep === to) return undefined;
      return entry?.ruleStep === from ? notSaved : movedOn;
    });
  },

  /** Answers whether the entry has that status now. */
  updateStatus(id: string, status: string): Promise<boolean> {
    return change(id, InboxService.Instance.updateInboxStatus(id, status), (entry) =>
      entry && entry.status !== status ? notSaved : undefined,
    );
  },
};

const notSaved = { id: "inbox.not-saved", defaultMessage: "That could not be saved. Please try again." };
const movedOn = { id: "inbox.moved-on", defaultMessage: "This has moved on in the meantime." };

/**
 * An answer can get lost after the server has acted, and another device can have been faster. So what was not
 * accepted is judged by the entry as it stands now: `problemOf` names what there is to say, if anything.
 */
async function change(
  id: string,
  sent: Promise<unknown>,
  problemOf: (entry?: InboxEntry) => typeof notSaved | undefined,
): Promise<boolean> {
  try {
    await sent;
    await InboxActions.inboxAdvanced();
    return true;
  } catch (failure) {
    const problem = await readInboxEntry(id).then(problemOf, () => notSaved);
    if (problem === notSaved) notices.fail(failure, problem);
    else if (problem) notices.show(problem);
    EventBus.send(EventBus.InboxLatestChange);
    return !problem;
  }
}
