import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { Log } from "../../core/support/Log";
import { notices } from "../../ui/notices/notices";
import { isStricter } from "../record/DispatchSecurity";
import { writtenFields } from "../record/writtenFields";
import { dispatchSender, EditRefusal, type WaitingDispatch } from "./dispatchSender";
import { findAnswer } from "./findAnswer";

type Item = OutboxItem<WaitingDispatch>;

/** The first answer says from then on what this one does. */
async function takePlace({ id, content, orgId, files }: Item): Promise<void> {
  const first = await findAnswer(content, orgId);
  if (!first) {
    dispatchSender.revise(id, { ...content, once: false }, files);
    return;
  }
  // It asks its readers for what it did, and keeps them, unless what is written now was for fewer.
  const { once: _o, batchId: _b, security, taskState: _t, taskTracker: _r, ...answer } = content;
  const { userId, swimlaneId } = first;
  const found = { ...writtenFields(first), updatedAt: first.updatedAt };
  const isForFewer = security && isStricter(security, first.security);
  const changes = { ...answer, ...(isForFewer && { security }) };
  dispatchSender.revise(id, { ...changes, id: first.id, userId, swimlaneId, found }, files);
}

/** What its author can do with a second answer to something that is asked once a day. */
export const secondAnswerActions = (item: Item) => [
  {
    id: "dispatch.answer.change",
    defaultMessage: "Change that answer",
    act: () => {
      takePlace(item).catch((failure) => {
        Log.error(failure);
        notices.show({ id: "error.saving", defaultMessage: "There was a problem saving. Please try again." });
      });
    },
  },
  {
    id: "dispatch.answer.both",
    defaultMessage: "Keep both",
    act: () => void dispatchSender.revise(item.id, { ...item.content, once: false }, item.files),
  },
];

export const answeredBefore = {
  id: "dispatch.unsent.answered",
  defaultMessage: "There is an answer for that day already.",
};

dispatchSender.listen((item) => {
  const { id, state, reason } = item;
  if (state !== "held" || reason !== EditRefusal.Answered) notices.settle(id);
  else notices.show({ ...answeredBefore, unsent: { id, actions: secondAnswerActions(item) } });
});
