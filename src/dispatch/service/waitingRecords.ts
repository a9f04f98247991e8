import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { pickedAttachment } from "../../core/outbox/pickedAttachment";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { Dispatch } from "../record/Dispatch";
import type { WaitingDispatch } from "./dispatchSender";

// What waits in the outbox, as the dispatch that it will be.

type Item = OutboxItem<WaitingDispatch>;
/** What somebody changed of a dispatch, with the files that the change names. */
export type DispatchEdit = Pick<Item, "content" | "files">;

const records = new WeakMap<WaitingDispatch, Dispatch>();

/** The same record on its whole way to the server, which gives it another id. */
export function recordOf(item: Item, id = item.id): Dispatch {
  const known = records.get(item.content);
  if (known?.id === id) return known;
  const record = asDispatch(item, id);
  records.set(item.content, record);
  return record;
}

/** A waiting item as a record of its own. */
export function asDispatch(item: Item, id = item.id): Dispatch {
  const { content, writtenAt } = item;
  const lane = content.swimlaneId ? SessionService.Instance.swimlaneById(content.swimlaneId) : undefined;
  const isOwn = (content.userId ?? content.found?.userId ?? AppContext.userId) === AppContext.userId;
  const at = new Date(writtenAt).toISOString();
  const own = {
    authorId: AppContext.userId,
    authorName: AppContext.userName,
    // Whose entry a coach writes is known by the id alone until the server has it.
    displayName: lane ? lane.name : isOwn ? AppContext.userName : undefined,
    swimlaneIcon: lane?.icon,
    createdAt: at,
    updatedAt: at,
  };
  const dispatch = withEdit(own, { ...item, content: { ...content.found, ...content } });
  return Object.assign(dispatch, { id, userId: lane ? undefined : dispatch.userId });
}

/** The record as it reads once the edit is stored. */
export function withEdit(dispatch: Partial<Dispatch>, { content, files }: DispatchEdit): Dispatch {
  const { found: _found, writer: _writer, wished: _wished, attachments, id: _id, ...fields } = content;
  const attachmentOf = (id: string) => {
    const picked = files.find((file) => file.id === id || file.attachmentId === id);
    const stored = dispatch.attachments?.find((attachment) => attachment.id === id);
    if (stored || picked) return stored ?? pickedAttachment(picked!);
    // What a copy has from its original is stored already, and known by its id alone.
    return dispatch.id ? { id } : { id, url: null };
  };
  const tracker = SessionService.Instance.getTrackerList().find(({ id }) => id === fields.trackerId);
  return Dispatch.fromTransport<Dispatch>({
    ...dispatch,
    ...(tracker && { trackerHandle: tracker.handle, trackerName: tracker.name }),
    // They are made anew of what was written.
    values: undefined,
    materializedBlocks: undefined,
    materializedDisplay: undefined,
    ...fields,
    attachments: attachments?.map(attachmentOf) ?? dispatch.attachments,
  });
}

/** What was sent lately names its files as this device did: whoever writes on it needs the server's ids. */
export function withStoredFiles(dispatch: Dispatch): Dispatch {
  const files = OutboxFiles.Instance;
  const sent = (dispatch.attachments ?? []).flatMap(({ id }) => (id && files.storedAs(id) ? id : []));
  if (sent.length === 0) return dispatch;
  const attachments = dispatch.attachments?.map((attachment) =>
    sent.includes(attachment.id!) ? { ...attachment, url: null } : attachment,
  );
  return Dispatch.fromTransport<Dispatch>(files.withStored(sent, { ...dispatch, attachments }));
}
