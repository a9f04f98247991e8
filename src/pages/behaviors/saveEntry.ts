import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import { AppContext } from "../../core/server/AppContext";
import { Visit } from "../../core/server/Visit";
import { todayHere } from "../../core/support/dates/calendarDay";
import { mergeDeep } from "../../core/support/documents/mergeDeep";
import { addressFields } from "../../dispatch/address/newAddress";
import { Dispatch, type DispatchTransport } from "../../dispatch/record/Dispatch";
import { isStricter } from "../../dispatch/record/DispatchSecurity";
import { LocalDispatchFlags } from "../../dispatch/record/LocalDispatchFlags";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { dispatchSender, EditRefusal } from "../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import type { Behavior, OnBehaviorEnd } from "./BehaviorRunner";

/** Hands an entry to the outbox. */
export function saveEntry(behavior: Behavior, more?: object, callback?: OnBehaviorEnd): void {
  send(entryOf(behavior, more), callback);
}

/** Its id in the outbox; once the server has it, that of the server, and its swimlane. */
export type SentEntry = { itemId?: string; id?: string; swimlaneId?: string | null };

/**
 * Saves an entry, or puts a later version in its place, wherever that is on its way to the server. `sent` is kept up to
 * date.
 */
export function keepEntry(
  sent: SentEntry,
  behavior: Behavior,
  more: object,
  callback: OnBehaviorEnd,
  visit = Visit.now(),
): void {
  const waiting = dispatchSender.items.filter(({ id }) => id === sent.itemId);
  const { id = LocalDispatches.storedId(sent.itemId) ?? sent.id, batchId } = waiting[0]?.content ?? {};
  // That somebody has deleted it meanwhile is no reason to lose the answer.
  const isStored = id && !LocalDispatchFlags.isDeleted(id);
  const address = behavior.address?.state === "ready" ? addressFields(behavior.address) : undefined;
  const { security } = address ?? {};
  // What is stored stays where it is, and is read by no more people than the page names by now.
  const place = isStored
    ? { id, batchId, swimlaneId: sent.swimlaneId, ...(security && isStricter(security) && { security }) }
    : { ...(!id && { batchId }), ...address };
  const onEnd: OnBehaviorEnd = (outcome, reply) => {
    const { id: storedId, swimlaneId } = (reply ?? {}) as SentEntry;
    if (storedId) Object.assign(sent, { id: storedId, swimlaneId });
    const item = dispatchSender.items.find((other) => other.id === sent.itemId);
    if (item?.reason === EditRefusal.Deleted) {
      LocalDispatchFlags.deleteDispatch(id);
      keepEntry(sent, behavior, more, callback, visit);
    } else callback(outcome, reply);
  };
  sent.itemId = send({ ...entryOf(behavior, more), ...place }, onEnd, waiting, visit);
}

const entryOf = ({ params, values, day = todayHere(), files }: Behavior, more?: object) =>
  Dispatch.toTransport({
    orgId: AppContext.orgId,
    userId: AppContext.userId,
    when: day,
    values: mergeDeep(values ?? {}, more ?? {}),
    trackerId: params?.tracker,
    ...(files && { attachments: [...files] }),
  });

function send(
  written: DispatchTransport,
  callback?: OnBehaviorEnd,
  earlier?: typeof dispatchSender.items,
  visit?: Visit,
): string {
  const ids = written.attachments ?? [];
  const waiting = ids.flatMap((id) => OutboxFiles.Instance.find(id) ?? []);
  // An earlier version has taken the others along.
  const entry = OutboxFiles.Instance.withStored(ids, written);
  return DispatchBatchSaver.saveDispatch(entry, [entry.userId!], callback, waiting, earlier, visit)[0]!;
}
