import type { MessageDescriptor } from "react-intl";
import type { OutboxFile } from "../../core/outbox/OutboxFiles";
import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { signedOut } from "../../core/server/sessionEvents";
import { Visit } from "../../core/server/Visit";
import { EventBus } from "../../core/support/events/EventBus";
import { notices } from "../../ui/notices/notices";
import { writerFacts } from "../address/writerFacts";
import type { DispatchTransport } from "../record/Dispatch";
import { DispatchAction } from "./DispatchAction";
import { DispatchActionService } from "./DispatchActionService";
import { DispatchSaveResult } from "./DispatchSaveResult";
import { DispatchService, type WritableDispatch } from "./DispatchService";
import { deletionSender } from "./deletionSender";
import { dispatchSender, EditRefusal, hasAddress, type WaitingDispatch } from "./dispatchSender";
import { LocalDispatches } from "./LocalDispatches";
import { newBatchId } from "./newBatchId";
import type { DispatchWriteResult } from "./storeDispatch";
import { tellIfRefused } from "./tellIfRefused";

/** What the server says of it, and the swimlane into which its tracker has led it. */
type Saved = DispatchWriteResult & Pick<DispatchTransport, "swimlaneId">;
type OnSave = (outcome: DispatchSaveResult, result?: Saved) => void;
type Batch = { callback?: OnSave; count: number; notified: boolean; isRefused?: boolean };

/** Saves a dispatch for each of its recipients, through the outbox, and tells the caller how it goes. */
export class DispatchBatchSaver {
  private static readonly batches = new Map<string, Batch>();
  private static completed = 0;

  /**
   * Answers with the id that each recipient's dispatch has in the outbox. It takes the place of what waits there for the
   * same recipient; those who get none any more lose theirs.
   */
  static saveDispatch(
    dispatch: WritableDispatch,
    userIds: readonly string[],
    callback?: OnSave,
    files: readonly OutboxFile[] = [],
    earlier: readonly OutboxItem<WaitingDispatch>[] = [],
    /** In which it was written, where something was waited for since. */
    visit = Visit.now(),
  ): string[] {
    const batch: Batch = { callback, count: userIds.length, notified: false };
    const batchId = dispatch.batchId || newBatchId();
    // The entry that it belongs to may have been stored since somebody began to write.
    const linkedId = LocalDispatches.storedId(dispatch.linkedId ?? undefined);
    const written = linkedId ? { ...dispatch, linkedId } : dispatch;
    const ids = userIds.map((userId) => {
      const entry = DispatchService.Instance.prepare({ ...written, batchId, userId });
      const waiting = earlier.find(({ content }) => recipientOf(content) === recipientOf(entry));
      const transport = {
        ...entry,
        ...(!hasAddress(entry) && { writer: writerFacts(entry.trackerId) }),
        // Another version belongs to the program's day on which the first was written.
        ...(waiting &&
          !entry.id && {
            programStatus: waiting.content.programStatus,
            programId: waiting.content.programId,
          }),
      };
      const isRevised = waiting && dispatchSender.revise(waiting.id, transport, files);
      // The changes of one dispatch go in order, and so do the new ones of one person.
      const { id } = isRevised
        ? waiting
        : dispatchSender.add(transport, { lane: transport.id ?? userId, files, visit });
      DispatchBatchSaver.batches.set(id, batch);
      return id;
    });
    for (const { id } of earlier) if (!ids.includes(id)) dispatchSender.discard(id);
    return ids;
  }

  /** What the outbox screen tells: all is sent when both are equal. A deletion is a message, too. */
  static getStats(): { queue: number; completed: number } {
    const { completed } = DispatchBatchSaver;
    return { queue: completed + dispatchSender.items.length + deletionSender.items.length, completed };
  }

  static succeed(itemId: string, result?: Saved): void {
    DispatchBatchSaver.completed += 1;
    const batch = DispatchBatchSaver.batches.get(itemId);
    DispatchBatchSaver.batches.delete(itemId);
    if (!batch || batch.notified) return;
    batch.notified = true;
    batch.callback?.(batch.count === 1 ? DispatchSaveResult.Complete : DispatchSaveResult.Progress, result);
  }

  static fail(itemId: string): void {
    EventBus.send(EventBus.DispatchLocalFail);
    DispatchBatchSaver.batches.get(itemId)?.callback?.(DispatchSaveResult.Error);
  }

  /** Its author hears once of each version why the server doesn't take it: later attempts say the same. */
  static refuse(itemId: string, reason: string, attempts: number): void {
    const batch = DispatchBatchSaver.batches.get(itemId);
    if (batch ? batch.isRefused : attempts > 1) return;
    if (batch) batch.isRefused = true;
    notices.show({ ...refused, values: { reason } });
  }

  static clear(): void {
    DispatchBatchSaver.batches.clear();
    DispatchBatchSaver.completed = 0;
  }
}

const recipientOf = ({ id, swimlaneId, userId }: WaitingDispatch) => id ?? swimlaneId ?? userId;

/** The task that a dispatch responds to is done when that is stored, be it long after its window was closed. */
function noteResponse(org: string, { respondsTo }: DispatchTransport, id?: string | null): void {
  if (!respondsTo || !id) return;
  // One is enough, whoever else gets it.
  for (const { id: other, content } of dispatchSender.items) {
    if (content.respondsTo !== respondsTo) continue;
    void dispatchSender.note(other, { ...content, respondsTo: undefined });
  }
  void tellIfRefused(DispatchActionService.Instance.add(respondsTo, DispatchAction.Response, id, org));
}

const notDeleted = {
  id: "dispatch.not-deleted",
  defaultMessage: "The entry could not be deleted. Please try again.",
};
const editRefused = {
  id: "dispatch.edit-refused",
  defaultMessage: "Your change was not sent: the entry has been changed or deleted meanwhile.",
};
const refused = {
  id: "dispatch.unsent.refused",
  defaultMessage: "The server doesn't take it: {reason}",
};
/** Why it can't go out as it is: its author decides. */
const finalNotices: Record<string, MessageDescriptor> = {
  [EditRefusal.Changed]: editRefused,
  [EditRefusal.Deleted]: editRefused,
  [EditRefusal.NoTracker]: {
    id: "dispatch.unsent.no-tracker",
    defaultMessage: "Your entry was not sent: this kind of entry no longer exists.",
  },
  [EditRefusal.NoLane]: {
    id: "dispatch.unsent.no-lane",
    defaultMessage: "Your entry was not sent: you can’t post where it belongs.",
  },
};

dispatchSender.listen(({ id, state, reason, content, orgId, attempts, isWithdrawn }, answer) => {
  if (state === "sent") {
    const news = content.id ? EventBus.DispatchLocalUpdate : EventBus.DispatchLocalCreate;
    EventBus.send(news, content.when, answer?.id);
    if (isWithdrawn) notices.show(notDeleted);
    else {
      DispatchBatchSaver.succeed(id, answer && { ...answer, swimlaneId: content.swimlaneId });
      noteResponse(orgId, content, answer?.id);
    }
  }
  if (state === "failed" || state === "refused") DispatchBatchSaver.fail(id);
  // Whoever wrote it may have sent it anew by now.
  const isLeft = dispatchSender.items.some((item) => item.id === id && !item.isWithdrawn);
  // Its author may be elsewhere by now.
  if (state !== "refused" || !reason || !isLeft) return;
  if (finalNotices[reason]) notices.show(finalNotices[reason]);
  else DispatchBatchSaver.refuse(id, reason, attempts);
});
signedOut.listen(() => DispatchBatchSaver.clear());
