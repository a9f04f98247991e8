import { OutboxRefusal, taken } from "../../core/outbox/OutboxRefusal";
import type { DispatchTransport } from "../record/Dispatch";
import { DispatchService, type DispatchWriteReply } from "./DispatchService";

export type DispatchWriteResult = NonNullable<DispatchWriteReply["data"][string]>;

/** One attempt to create or change a dispatch. Rejects unless it is stored. */
export async function storeDispatch(dispatch: DispatchTransport): Promise<DispatchWriteResult> {
  const { data } = await taken(DispatchService.Instance.write(dispatch));
  const [stored] = Object.values(data);
  if (!stored?.id && !stored?.result) throw new OutboxRefusal("The answer doesn't say that it is stored");
  return stored;
}
