/*
 * Queues deletions marked `asAdmin` and returns without a result. The lane is the dispatch's id,
 * so deletions of one dispatch share it.
 */
import { instanceOf } from "../../core/server/instanceOf";
import { deletionSender } from "./deletionSender";

/** Deletes dispatches of anybody in the org. */
export class DispatchAdminDeleteModel {
  static get Instance(): DispatchAdminDeleteModel {
    return instanceOf(DispatchAdminDeleteModel);
  }

  delete({ id, linkedId }: { id: string; linkedId?: string | null }): void {
    deletionSender.add({ id, linkedId, asAdmin: true }, { lane: id });
  }
}
