import { AppContext } from "../../core/server/AppContext";
import { EventBus } from "../../core/support/EventBus";
import type { DispatchTransport } from "../record/Dispatch";
import { DispatchService, type WritableDispatch } from "./DispatchService";
import { findStored } from "./findStored";
import { storeDispatch } from "./storeDispatch";

/**
 * Saves one dispatch, which then has an id, for somebody who waits for the outcome. Rejects when the server doesn't
 * take it. What nobody waits for goes through `DispatchBatchSaver`.
 */
export async function saveDispatch(dispatch: WritableDispatch): Promise<void> {
  const isNew = !dispatch.id;
  // What has a name but no id went out before, and its outcome was never heard.
  const mayBeStored = isNew && Boolean(dispatch.batchId);
  const sent: DispatchTransport = { org: AppContext.orgId, ...DispatchService.Instance.prepare(dispatch) };
  if (mayBeStored) sent.id = (await findStored([sent], Date.now())) ?? null;
  const { id } = await storeDispatch(sent);
  dispatch.id ??= id ?? undefined;
  EventBus.send(isNew ? EventBus.DispatchLocalCreate : EventBus.DispatchLocalUpdate);
}
