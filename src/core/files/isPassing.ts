import { meansNo } from "../server/Refusal";

/** No network, an overloaded server, or a session that is about to be renewed. */
export function isPassing(failure: unknown): boolean {
  const { statusCode: status } = failure as { statusCode?: number };
  if (status === undefined) return failure instanceof TypeError || failure instanceof DOMException;
  return !meansNo(status);
}
