import type { Visit } from "../../core/server/Visit";
import type { Dispatch } from "../record/Dispatch";
import { DispatchBatchSaver } from "./DispatchBatchSaver";
import { dispatchSender } from "./dispatchSender";
import { newBatchId } from "./newBatchId";

/**
 * Leaves an entry to the outbox, which keeps it until the server has it, also when the wizard is closed. A later version
 * takes the place of an earlier one.
 */
export function sendEntry(entry: Dispatch, visit: Visit): void {
  entry.batchId ||= newBatchId();
  const earlier = dispatchSender.items.filter(({ content }) => content.batchId === entry.batchId);
  const noteId = (_outcome: unknown, result?: { id: string | null }) => {
    entry.id ??= result?.id ?? undefined;
  };
  DispatchBatchSaver.saveDispatch(entry, [entry.userId!], noteId, [], earlier, visit);
}
