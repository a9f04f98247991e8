import { Visit } from "../../core/server/Visit";
import { EventBus } from "../../core/support/events/EventBus";
import { InboxService } from "../../dispatch/inbox/InboxService";
import { notices } from "../../ui/notices/notices";
import { expectChange, readInboxEntry } from "./readInbox";

/** Milliseconds: the server works on a step after it has answered. */
const settleTime = 1200;

export const notSaved = {
  id: "inbox.not-saved",
  defaultMessage: "That could not be saved. Please try again.",
};
const movedOn = { id: "inbox.moved-on", defaultMessage: "This has moved on in the meantime." };

/** Each is over once every inbox on the screen loads what has become of the entry. */
export const InboxActions = {
  async inboxAdvanced(id?: string | null): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve, settleTime));
    if (id) expectChange(id);
    EventBus.sendImmediately(EventBus.InboxLatestChange);
  },

  /** Answers false when the entry could not be moved. */
  async advanceStep(id: string, from: string, to: string | undefined, payload?: string): Promise<boolean> {
    if (!to) return true;
    const visit = Visit.now();
    try {
      await InboxService.Instance.advanceStep(id, from, to, payload);
      await InboxActions.inboxAdvanced(id);
      return true;
    } catch (failure) {
      // An answer can get lost after the server has acted, and another device can have been faster.
      const step = await readInboxEntry(id, visit).then(
        (entry) => entry?.ruleStep,
        () => from,
      );
      if (step === from) notices.fail(failure, notSaved);
      else if (step !== to) notices.show(movedOn);
      expectChange(id);
      EventBus.sendImmediately(EventBus.InboxLatestChange);
      return step === to;
    }
  },
};
