import { OutboxRefusal } from "../../core/outbox/OutboxRefusal";
import { Log } from "../../core/support/Log";
import type { DispatchTransport } from "../record/Dispatch";
import { DispatchService, type DispatchWriteReply } from "./DispatchService";

export type DispatchWriteResult = NonNullable<DispatchWriteReply["data"][string]>;

/** Answers of gateways in the server's place, and of sessions that ended: the dispatch is not to blame. */
const passing = [401, 408, 429, 502, 503, 504];

/** One attempt to create or change a dispatch. Rejects unless it is stored. */
export async function storeDispatch(dispatch: DispatchTransport): Promise<DispatchWriteResult> {
  const service = DispatchService.Instance;
  const reply = await (dispatch.id ? service.updateDispatch(dispatch) : service.createPrepared(dispatch));
  const [answer] = Object.values(reply.data ?? {});
  if (answer?.result === true) return answer;
  if (answer) throw new OutboxRefusal(answer.error ?? "The server refused the dispatch");
  const { statusCode, errors } = reply as { statusCode?: number; errors?: unknown };
  const isAnswered = statusCode ? !passing.includes(statusCode) : errors !== undefined;
  throw isAnswered ? new OutboxRefusal(Log.text(reply)) : reply;
}
