import { OutboxSender } from "../../core/outbox/OutboxSender";
import type { DispatchTransport } from "../record/Dispatch";
import { findStored } from "./findStored";
import { type DispatchWriteResult, storeDispatch } from "./storeDispatch";

/** Dispatches on their way to the server. */
export const dispatchSender = new OutboxSender<DispatchTransport, DispatchWriteResult>(
  "dispatch",
  async ({ content, orgId, attempts, writtenAt }) => {
    const dispatch = { ...content, org: orgId };
    const earlier = !dispatch.id && attempts > 1 && (await findStored(dispatch, writtenAt));
    return earlier ? { id: earlier.id, result: true, error: null } : storeDispatch(dispatch);
  },
);
