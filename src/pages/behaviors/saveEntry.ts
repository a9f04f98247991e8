import { AppContext } from "../../core/server/AppContext";
import { todayHere } from "../../core/support/dates/calendarDay";
import { mergeDeep } from "../../core/support/documents/mergeDeep";
import { Dispatch, type DispatchTransport } from "../../dispatch/record/Dispatch";
import { LocalDispatchFlags } from "../../dispatch/record/LocalDispatchFlags";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import type { Behavior, OnBehaviorEnd } from "./BehaviorRunner";

/** Hands an entry to the outbox, and answers with its id there. */
export const saveEntry = (behavior: Behavior, more?: object, callback?: OnBehaviorEnd): string =>
  send(entryOf(behavior, more), callback);

/** Its id in the outbox; once the server has it, that of the server, and its swimlane. */
export type SentEntry = { itemId: string; id?: string; swimlaneId?: string | null };

/** Puts a later version in the place of an entry, wherever that is on its way to the server. */
export function changeEntry(
  { itemId, id: knownId, swimlaneId }: SentEntry,
  behavior: Behavior,
  more?: object,
  callback?: OnBehaviorEnd,
): string {
  const entry = entryOf(behavior, more);
  const waiting = dispatchSender.items.filter(({ id }) => id === itemId);
  const { id = LocalDispatches.storedId(itemId) ?? knownId, batchId } = waiting[0]?.content ?? {};
  // What its author has deleted meanwhile is no reason to lose the answer.
  if (LocalDispatchFlags.isDeleted(id)) return send(entry, callback);
  return send({ ...entry, id, batchId, ...(id && { swimlaneId }) }, callback, waiting);
}

const entryOf = (
  { params, values, user = AppContext.userId, day = todayHere(), files }: Behavior,
  more?: object,
) =>
  Dispatch.toTransport({
    orgId: AppContext.orgId,
    userId: user,
    when: day,
    values: mergeDeep(values ?? {}, more ?? {}),
    trackerId: params?.tracker,
    ...(files && { attachments: [...files] }),
  });

const send = (entry: DispatchTransport, callback?: OnBehaviorEnd, earlier?: typeof dispatchSender.items) =>
  DispatchBatchSaver.saveDispatch(entry, [entry.userId!], callback, [], earlier)[0]!;
