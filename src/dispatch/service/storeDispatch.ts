import { taken } from "../../core/outbox/OutboxRefusal";
import type { DispatchTransport } from "../record/Dispatch";
import { DispatchService, type DispatchWriteReply } from "./DispatchService";

export type DispatchWriteResult = NonNullable<DispatchWriteReply["data"][string]>;

/** One attempt to create or change a dispatch. Rejects unless it is stored. */
export async function storeDispatch(dispatch: DispatchTransport): Promise<DispatchWriteResult> {
  const { data } = await taken(DispatchService.Instance.write(dispatch));
  return Object.values(data)[0] ?? { id: null, result: null, error: null };
}
