import { safeParse } from "../../core/support/documents/safeParse";
import type { DispatchTransport } from "../record/Dispatch";
import type { DispatchBlock } from "../record/DispatchBlock";
import { DispatchBlockKind } from "../record/DispatchBlockKind";
import type { DispatchEntry } from "../record/dispatchEntry";
import { isOwnBatch, newBatchId } from "./newBatchId";

type Named = Partial<Pick<DispatchEntry, "userId" | "swimlaneId" | "batchId" | "blocks">>;

/** Swimlanes take no batch, and that of an inbox entry names several dispatches. */
export const isNamedByBatch = ({ swimlaneId, batchId }: Named): boolean => !swimlaneId && isOwnBatch(batchId);

/** What this client called a dispatch before the server gave it an id: it is the same in every answer. */
export function ownName(dispatch: Named): string | undefined {
  const { batchId, userId, blocks } = dispatch;
  return isNamedByBatch(dispatch)
    ? `${batchId} ${userId}`
    : /"id"\s*:\s*"(save-[^"]+)"/.exec(blocks ?? "")?.[1];
}

/** A new dispatch that can be told from all others, however alike: where no batch names it, its first block does. */
export function withOwnName(dispatch: DispatchTransport): DispatchTransport {
  if (isNamedByBatch(dispatch)) return dispatch;
  const text = { id: "", kind: DispatchBlockKind.Text, content: dispatch.body ?? "" };
  const [first = text, ...others] = safeParse<DispatchBlock[]>(dispatch.blocks) ?? [];
  return { ...dispatch, blocks: JSON.stringify([{ ...first, id: newBatchId() }, ...others]) };
}
