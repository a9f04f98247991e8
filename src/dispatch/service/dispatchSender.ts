import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { OutboxRefusal } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { contestedFields, sameValue } from "../../core/support/recordChanges";
import type { Dispatch, DispatchTransport } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import { type WrittenFields, writtenFields } from "../record/writtenFields";
import { findStored } from "./findStored";
import { readDispatch } from "./readDispatch";
import { type DispatchWriteResult, storeDispatch } from "./storeDispatch";

/** The dispatch as its author found it, before they changed it. */
export type FoundDispatch = WrittenFields & { updatedAt?: string | null };

/** A dispatch as it waits in the outbox: all of a new one, what was changed of a stored one. */
export type WaitingDispatch = DispatchTransport & {
  found?: FoundDispatch;
  /** An earlier version, which an attempt may have stored although its answer never came. */
  earlier?: { content: DispatchTransport; writtenAt: number };
};

/** Why only its author can go on with an edit. */
export const EditRefusal = { Changed: "changed", Deleted: "deleted" } as const;

/** The fields that its author changed and somebody else has changed, too, since the author found them. */
export function contested(now: Dispatch, { found, earlier, ...changes }: WaitingDispatch): string[] {
  if (!found || now.updatedAt === found.updatedAt) return [];
  const fields: Record<string, unknown> = writtenFields(now);
  const isOwn = (name: string) => sameValue(fields[name], earlier?.content[name]);
  return contestedFields(found, fields, changes).filter((name) => !isOwn(name));
}

/** Dispatches on their way to the server. */
export const dispatchSender = new OutboxSender<WaitingDispatch, DispatchWriteResult>("dispatch", (item) => {
  const dispatch = { ...withStoredFiles(item), org: item.orgId };
  return dispatch.id ? storeEdit(dispatch) : storeNew(dispatch, item);
});

async function storeNew(
  { earlier, found: _found, ...dispatch }: WaitingDispatch,
  { attempts, writtenAt, orgId }: OutboxItem,
): Promise<DispatchWriteResult> {
  const same = attempts > 1 && (await findStored(dispatch, writtenAt));
  if (same && !earlier) return { id: same.id, result: true, error: null };
  const { userId } = dispatch;
  const older =
    same || (earlier && (await findStored({ ...earlier.content, userId, org: orgId }, earlier.writtenAt)));
  return storeDispatch(older ? { ...dispatch, id: older.id } : dispatch);
}

/** Nobody's words are overwritten unseen, and nothing is sent for ever to a dispatch that is gone. */
async function storeEdit(edit: WaitingDispatch): Promise<DispatchWriteResult> {
  const now = await readDispatch(edit.id!, edit.org as string);
  // Who deletes an entry gives up their changes with it.
  if (!now && LocalDispatchFlags.isDeleted(edit.id)) return { id: edit.id!, result: true, error: null };
  if (!now) throw new OutboxRefusal("The dispatch has been deleted", EditRefusal.Deleted, true);
  const fields = contested(now, edit);
  if (fields.length > 0) {
    throw new OutboxRefusal(`Somebody has changed ${fields.join()}`, EditRefusal.Changed, true);
  }
  const { found: _found, earlier: _earlier, ...changes } = edit;
  return storeDispatch(changes);
}

/** Until now the files stood there under the ids that they have on the device. */
function withStoredFiles({ content, files }: OutboxItem<WaitingDispatch>): WaitingDispatch {
  const text = files.reduce(
    (json, { id, attachmentId }) => json.replaceAll(id, attachmentId!),
    JSON.stringify(content),
  );
  return JSON.parse(text);
}
