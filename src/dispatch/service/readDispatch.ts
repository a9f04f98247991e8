import { LRUCache } from "lru-cache";
import { signedOut } from "../../core/server/sessionEvents";
import { AppEvent } from "../../core/support/events/AppEvent";
import { Dispatch } from "../record/Dispatch";
import { DispatchService } from "./DispatchService";

/** Milliseconds that the server takes to list what it has just stored. */
export const settleTime = 800;

/** What was read one by one lately: lists may hold an older text of it. */
const latest = new LRUCache<string, Dispatch>({ max: 200 });
signedOut.listen(() => latest.clear());

export const dispatchRead = new AppEvent<string>("dispatchRead");

/** The dispatch as the server has it now; nothing when it is gone. Rejects when nobody knows. */
export async function readDispatch(id: string, org?: string, cached = false): Promise<Dispatch | undefined> {
  const readAt = cached ? 0 : Date.now() - settleTime;
  const { data } = await DispatchService.Instance.loadDispatch(id, cached, org);
  if (!data.dispatches) throw new Error(`No answer about dispatch ${id}`);
  const [entry] = data.dispatches.entries ?? [];
  if (!entry) return undefined;
  const dispatch = Object.assign(Dispatch.fromTransport<Dispatch>(entry), { readAt });
  latest.set(id, dispatch);
  dispatchRead.send(id);
  return dispatch;
}

export const wasRead = (id: string): boolean => latest.has(id);

/** The later of the record and what was read of it since. Two changes can stand under one time. */
export function latestRead(dispatch: Dispatch): Dispatch {
  const read = latest.get(dispatch.id ?? "");
  if (!read) return dispatch;
  const [before, now] = [dispatch.updatedAt ?? "", read.updatedAt ?? ""];
  return now > before || (now === before && read.readAt! > (dispatch.readAt ?? 0)) ? read : dispatch;
}
