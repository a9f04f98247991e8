import { asRefusal, OutboxRefusal } from "../../core/outbox/OutboxRefusal";
import type { DispatchTransport } from "../record/Dispatch";
import { DispatchService, type DispatchWriteReply } from "./DispatchService";

export type DispatchWriteResult = NonNullable<DispatchWriteReply["data"][string]>;

/** One attempt to create or change a dispatch. Rejects unless it is stored. */
export async function storeDispatch(dispatch: DispatchTransport): Promise<DispatchWriteResult> {
  const service = DispatchService.Instance;
  const reply = await (dispatch.id ? service.updateDispatch(dispatch) : service.createPrepared(dispatch));
  const [answer] = Object.values(reply.data ?? {});
  if (answer?.result === true) return answer;
  if (answer) {
    throw new OutboxRefusal(answer.error ?? "The server refused the dispatch", answer.error ?? undefined);
  }
  throw asRefusal(reply);
}
