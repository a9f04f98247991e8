import { AppContext } from "../../core/server/AppContext";
import { machineFormat } from "../../core/support/dates/dates";
import { mergeDeep } from "../../core/support/documents/mergeDeep";
import { Dispatch, type DispatchTransport } from "../../dispatch/record/Dispatch";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import type { Behavior, OnBehaviorEnd } from "./BehaviorRunner";

/** Hands an entry for today to the outbox, and answers with its id there. */
export const saveEntry = (behavior: Behavior, more?: object, callback?: OnBehaviorEnd): string =>
  send(entryOf(behavior, more), callback);

/** Puts a later version in the place of an entry, wherever that is on its way to the server. */
export function changeEntry(
  itemId: string,
  behavior: Behavior,
  more?: object,
  callback?: OnBehaviorEnd,
): string {
  const entry = entryOf(behavior, more);
  const waiting = dispatchSender.items.filter(({ id }) => id === itemId);
  const { id = LocalDispatches.storedId(itemId), batchId } = waiting[0]?.content ?? {};
  return send({ ...entry, id, batchId }, callback, waiting);
}

const entryOf = ({ params, values, user = AppContext.userId }: Behavior, more?: object) =>
  Dispatch.toTransport({
    orgId: AppContext.orgId,
    userId: user,
    when: machineFormat(new Date()),
    values: mergeDeep(values ?? {}, more ?? {}),
    trackerId: params?.tracker,
  });

const send = (entry: DispatchTransport, callback?: OnBehaviorEnd, earlier?: typeof dispatchSender.items) =>
  DispatchBatchSaver.saveDispatch(entry, [entry.userId!], callback, [], earlier)[0]!;
