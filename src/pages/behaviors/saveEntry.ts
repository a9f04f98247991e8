import { AppContext } from "../../core/server/AppContext";
import { machineFormat } from "../../core/support/dates";
import { mergeDeep } from "../../core/support/mergeDeep";
import { Dispatch, type DispatchTransport } from "../../dispatch/record/Dispatch";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { HeldItems } from "../../streams/editor/HeldItems";
import type { Behavior, OnBehaviorEnd } from "./BehaviorRunner";

/** Hands an entry for today to the outbox, and answers with its id there. */
export const saveEntry = (behavior: Behavior, more?: object, callback?: OnBehaviorEnd): string =>
  send(entryOf(behavior, more), callback);

/** Puts a later version in the place of an entry, wherever that is on its way to the server. */
export async function changeEntry(
  itemId: string,
  behavior: Behavior,
  more?: object,
  callback?: OnBehaviorEnd,
): Promise<string> {
  const entry = entryOf(behavior, more);
  const { userId, orgId } = AppContext;
  await whenNotSending(itemId);
  // Who signed out meanwhile, or went to another org, must not write there.
  if (userId !== AppContext.userId || orgId !== AppContext.orgId) return itemId;
  const held = new HeldItems();
  const [waiting] = held.take(dispatchSender.items.filter(({ id }) => id === itemId));
  const id = waiting ? waiting.content.id : LocalDispatches.storedId(itemId);
  // Lists know it by its batch while it is unknown whether the server has the earlier version.
  const batchId = waiting?.content.batchId;
  const next = send({ ...entry, id, batchId, earlier: held.earlier }, callback);
  held.drop();
  return next;
}

const entryOf = ({ params, values, user = AppContext.userId }: Behavior, more?: object) =>
  Dispatch.toTransport({
    orgId: AppContext.orgId,
    userId: user,
    when: machineFormat(new Date()),
    values: mergeDeep(values ?? {}, more ?? {}),
    trackerId: params?.tracker,
  });

const send = (entry: DispatchTransport, callback?: OnBehaviorEnd) =>
  DispatchBatchSaver.saveDispatch(entry, [entry.userId!], callback)[0]!;

function whenNotSending(itemId: string): Promise<void> {
  const isSending = () => dispatchSender.items.some(({ id, state }) => id === itemId && state === "sending");
  return new Promise((resolve) => {
    if (!isSending()) return resolve();
    const stop = dispatchSender.listen(() => {
      if (isSending()) return;
      stop();
      resolve();
    });
  });
}
