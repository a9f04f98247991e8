import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { OutboxRefusal } from "../../core/outbox/OutboxRefusal";
import { OutboxSender, type TriedItem } from "../../core/outbox/OutboxSender";
import { sameValue } from "../../core/support/documents/recordChanges";
import { EventBus } from "../../core/support/events/EventBus";
import type { AddressBase } from "../address/entryAddress";
import { addressFields, newAddress, ownEntryOf } from "../address/newAddress";
import type { WriterFacts } from "../address/writerFacts";
import type { Dispatch, DispatchTransport } from "../record/Dispatch";
import { isStricter } from "../record/DispatchSecurity";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import { storedFields, type WrittenFields, writtenFields } from "../record/writtenFields";
import { deleteStored, deletionSender } from "./deletionSender";
import { findStored } from "./findStored";
import { withOwnName } from "./ownName";
import { readDispatch } from "./readDispatch";
import { type DispatchWriteResult, storeDispatch } from "./storeDispatch";

/** The dispatch as its author found it, before they changed it. */
export type FoundDispatch = WrittenFields & { updatedAt?: string | null };

/** A dispatch as it waits in the outbox: all of a new one, what was changed of a stored one. */
export type WaitingDispatch = DispatchTransport & {
  found?: FoundDispatch;
  /** A new one that was written before its tracker's settings were known: they say where it goes. */
  writer?: WriterFacts;
  /** What an org's page asks for, as far as they allow it. */
  wished?: Pick<AddressBase, "lane" | "level">;
};

/** `replaced`: when the version was made whose place an edit took. Nobody knows it after a lost answer. */
type StoredDispatch = DispatchWriteResult & { replaced?: string | null };

type Edit = Pick<OutboxItem<WaitingDispatch>, "content" | "tried">;

/** Why only its author can go on. */
export const EditRefusal = {
  Changed: "changed",
  Deleted: "deleted",
  NoTracker: "no-tracker",
  NoLane: "no-lane",
} as const;

const fileIds = (ids: unknown) => [...((ids as readonly string[] | null | undefined) ?? [])].sort();

/** A server may list files in an order of its own, and leave out a list of none. */
const isSame = (name: string, one: unknown, other: unknown) =>
  name === "attachments" ? sameValue(fileIds(one), fileIds(other)) : sameValue(one, other);

/** What an earlier attempt of this edit has changed and still reads so, as it was before. */
export function beforeEdit(now: Dispatch, { content, tried }: Edit): Partial<WrittenFields> {
  // What it replaced is unknown, and so is what to give back.
  if (!content.found) return {};
  const fields: Record<string, unknown> = writtenFields(now);
  const found: Record<string, unknown> = content.found;
  const isOwn = (name: string) =>
    !isSame(name, fields[name], found[name]) &&
    tried?.versions.some((version) => name in version && isSame(name, fields[name], version[name]));
  return Object.fromEntries(
    Object.keys(fields)
      .filter(isOwn)
      .map((name) => [name, found[name] ?? null]),
  );
}

/**
 * The fields that its author changed and somebody else has changed, too, since the author found them. Its level is one
 * as soon as it is open to more people: the author wrote for fewer.
 */
export function contested(now: Dispatch, edit: Edit): string[] {
  const { found, ...changes } = edit.content;
  if (!found) return [];
  const own = beforeEdit(now, edit);
  const fields: Record<string, unknown> = writtenFields(now);
  const before: Record<string, unknown> = found;
  const isChanged = (name: string) =>
    !isSame(name, fields[name], before[name]) && !isSame(name, fields[name], changes[name]);
  const isOpened = !("security" in changes) && found.security && isStricter(found.security, now.security);
  return [...Object.keys(changes).filter(isChanged), ...(isOpened ? ["security"] : [])].filter(
    (name) => !(name in own),
  );
}

/** Dispatches on their way to the server. */
export const dispatchSender = new OutboxSender<WaitingDispatch, StoredDispatch>(
  "dispatch",
  async (item, stored) => {
    const now = item.content.id && (await checkEdit(item));
    const { found: _found, ...dispatch } = await addressed(item);
    // A server may empty what a change doesn't carry. Whether it stands in a swimlane, its author has said.
    const whole = now ? { ...storedFields(now), swimlaneId: undefined, ...dispatch } : dispatch;
    const answer = await storeDispatch({ ...whole, org: item.orgId, ...(stored && { id: stored.id }) });
    return { ...answer, replaced: now ? now.updatedAt : undefined };
  },
  {
    async find({ content, tried, orgId }) {
      const versions = tried.versions.map((version) => ({ ...version, org: orgId }));
      const id = content.id
        ? (await isStored(content.id, versions.at(-1)!)) && content.id
        : await findStored(versions);
      return id ? { id, result: true, error: null } : undefined;
    },
    async remove(item, stored) {
      if (item.content.id) await undoEdit(item);
      else if (stored?.id) {
        await deleteStored({ id: stored.id }, item.orgId);
        LocalDispatchFlags.deleteDispatch(stored.id);
        EventBus.send(EventBus.DispatchLocalDelete);
      }
    },
  },
);

// The changes of an entry go with it, once it is gone. Until then they wait.
deletionSender.listen(({ state, content }) => {
  for (const { id, content: edit } of dispatchSender.items) {
    if (edit.id !== content.id) continue;
    if (state === "waiting") dispatchSender.hold(id);
    else if (state === "sent") dispatchSender.discard(id);
    else if (state === "dropped") dispatchSender.retry(id);
  }
});

// What was written for an entry that the server didn't have names it as the outbox did.
dispatchSender.listen(({ id: itemId, state }, answer) => {
  if (state !== "sent" && state !== "dropped") return;
  for (const { id, content } of dispatchSender.items) {
    if (content.linkedId === itemId) void dispatchSender.note(id, { ...content, linkedId: answer?.id });
  }
});

/** A stored one has its own. */
export const hasAddress = ({ id, swimlaneId, security }: DispatchTransport): boolean =>
  Boolean(id || swimlaneId || security);

/** Whatever wrote it: nothing new goes out without a swimlane or a level, and later attempts choose no other readers. */
async function addressed({ id, content, orgId, userId }: OutboxItem<WaitingDispatch>) {
  if (hasAddress(content)) return content;
  const { writer, wished, ...dispatch } = content;
  const { trackerId, taskState, taskTracker } = dispatch;
  const base = {
    // Earlier versions of this client had settled all but the level.
    settledFor: writer ? undefined : trackerId,
    ...ownEntryOf([dispatch.userId ?? userId]),
    response: taskState,
    responseTracker: taskTracker,
    ...wished,
  };
  const address = await newAddress(trackerId, base, writer ?? { me: userId, lanes: [] }, orgId);
  // What its author has held or written anew meanwhile must neither go out nor take the place of the new version.
  if (dispatchSender.items.find((item) => item.id === id)?.state !== "sending") {
    throw new OutboxRefusal("Its author has gone on meanwhile");
  }
  if (address.state === "refused") {
    const reason = address.reason === "tracker" ? EditRefusal.NoTracker : EditRefusal.NoLane;
    throw new OutboxRefusal(`It can't go there: ${reason}`, reason, true);
  }
  const whole = withOwnName({ ...dispatch, ...addressFields(address) });
  await dispatchSender.note(id, whole);
  return whole;
}

/**
 * The dispatch as it is now. Nobody's words are overwritten unseen, and nothing is sent for ever to a dispatch that is
 * gone.
 */
async function checkEdit(item: OutboxItem<WaitingDispatch>): Promise<Dispatch> {
  const now = await readDispatch(item.content.id!, item.orgId);
  if (!now) throw new OutboxRefusal("The dispatch has been deleted", EditRefusal.Deleted, true);
  const fields = contested(now, item);
  if (fields.length > 0) {
    throw new OutboxRefusal(`Somebody has changed ${fields.join()}`, EditRefusal.Changed, true);
  }
  return now;
}

async function isStored(id: string, edit: DispatchTransport): Promise<boolean> {
  const now = await readDispatch(id, edit.org as string);
  const fields = Object.entries(now ? writtenFields(now) : {});
  return (
    fields.length > 0 && fields.every(([name, value]) => !(name in edit) || isSame(name, value, edit[name]))
  );
}

/** Gives back what still reads as it was written here; what others have changed since stays theirs. */
async function undoEdit(item: TriedItem<WaitingDispatch>): Promise<void> {
  const now = await readDispatch(item.content.id!, item.orgId);
  const before = now && beforeEdit(now, item);
  if (!now || Object.keys(before ?? {}).length === 0) return;
  const { id, when } = now;
  await storeDispatch({ id, ...storedFields(now), ...before, org: item.orgId });
  EventBus.send(EventBus.DispatchLocalUpdate, when, id);
}
