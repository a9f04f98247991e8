import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { worstLag } from "../../core/support/timing/lateLists";
import type { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import { dispatchSender, type WaitingDispatch } from "./dispatchSender";
import { isOwnBatch } from "./newBatchId";
import { ownName } from "./ownName";
import { dispatchRead, latestRead, wasRead } from "./readDispatch";
import { recordOf, withEdit } from "./waitingRecords";

type Item = OutboxItem<WaitingDispatch>;

/**
 * Lists that were read before the server had it lack what was sent last. `replaced` is the time of the version that an
 * edit took the place of, `listedAt` when the first list had a new one.
 */
type Sent = { item: Item; id: string; at: number; replaced?: string | null; listedAt?: number };
const mostSent = 50;
let sent: readonly Sent[] = [];
const laid = new WeakMap<Dispatch, { edits: readonly Item[]; dispatch: Dispatch }>();
const bases = new WeakMap<Dispatch, Dispatch>();

let changes = 0;
dispatchRead.listen(() => {
  changes += 1;
});
dispatchSender.listen((item, answer) => {
  changes += 1;
  if (item.state === "sent" && answer?.id) LocalDispatches.noteSent(item, answer.id, answer.replaced);
});
signedOut.listen(() => {
  sent = [];
});

const ownItems = () => dispatchSender.items.filter(({ orgId }) => orgId === AppContext.orgId);
const ownSent = () => sent.filter(({ item }) => item.orgId === AppContext.orgId);

/** Written at once, for several people. */
function isSameText(one: Item, other: Item): boolean {
  const { id, batchId } = one.content;
  if (one.id === other.id) return true;
  if (id || other.content.id || one.isWithdrawn !== other.isWithdrawn) return false;
  return isOwnBatch(batchId) && batchId === other.content.batchId;
}

/**
 * The dispatches on this device: as the server had them last, with what was written here laid over them until it has
 * that, too.
 */
export const LocalDispatches = {
  /** Hears when any of them may read otherwise. */
  listen(listener: () => void): () => void {
    const stops = [dispatchSender.listen(listener), dispatchRead.listen(listener)];
    return () => {
      for (const stop of stops) stop();
    };
  },

  /** Takes in what the server has just got from here. */
  noteSent(item: Item, id: string, replaced?: string | null): void {
    changes += 1;
    sent = [...sent, { item, id, at: Date.now(), replaced }].slice(-mostSent);
  },

  /** Takes in a list that was read at that time: what is read later and lacks something of it is right. */
  noteListed(readAt: number, list: readonly Dispatch[]): void {
    if (sent.length === 0) return;
    const ids = new Set(list.map(({ id }) => id));
    for (const entry of sent) if (ids.has(entry.id)) entry.listedAt ??= readAt;
  },

  /** Another number after each change. */
  get changes(): number {
    return changes + LocalDispatchFlags.changes;
  },

  /**
   * The same record until something changes. What its author has to look at again first is not laid over it, nor are
   * the items that are left out.
   */
  current(given: Dispatch, without: readonly Item[] = []): Dispatch {
    const dispatch = latestRead(LocalDispatches.stored(given));
    const { id, updatedAt } = dispatch;
    if (!id) return dispatch;
    const edits = [
      ...sent
        .filter((edit) => edit.id === id && edit.item.content.id && edit.replaced === updatedAt)
        .map(({ item }) => item),
      ...dispatchSender.items.filter(
        (item) =>
          item.content.id === id &&
          !item.reason &&
          !item.isWithdrawn &&
          !without.some((other) => other.id === item.id),
      ),
    ];
    if (edits.length === 0) return dispatch;
    const known = laid.get(dispatch);
    if (known?.edits.length === edits.length && known.edits.every((edit, at) => edit === edits[at])) {
      return known.dispatch;
    }
    const changed = edits.reduce(withEdit, dispatch);
    laid.set(dispatch, { edits, dispatch: changed });
    bases.set(changed, dispatch);
    return changed;
  },

  /** The list with the current records. The same list when it has those already. */
  currentList(list: readonly Dispatch[]): readonly Dispatch[] {
    const written = new Set(
      [...dispatchSender.items, ...sent.map(({ item }) => item)].map(({ content }) => content.id),
    );
    const isKnownBetter = ({ id }: Dispatch) => Boolean(id) && (written.has(id) || wasRead(id!));
    if (!list.some(isKnownBetter)) return list;
    const current = list.map((dispatch) =>
      isKnownBetter(dispatch) ? LocalDispatches.current(dispatch) : dispatch,
    );
    return current.some((dispatch, at) => dispatch !== list[at]) ? current : list;
  },

  /** As the server had it, without anything laid over it. */
  stored: (dispatch: Dispatch): Dispatch => bases.get(dispatch) ?? dispatch,

  /**
   * What was written here and a list lacks that was read at that time. What still waits has the id of its item, and one
   * record for all its recipients unless each is to have one. What the list is known to select may come to it later
   * than others.
   */
  missingSince(
    readAt: number,
    list: readonly Dispatch[],
    recipients: "together" | "each" = "together",
    selects: (dispatch: Dispatch) => boolean = () => false,
  ): Dispatch[] {
    const created = ownSent().filter(({ item }) => !item.content.id);
    const unsent = ownItems();
    if (created.length + unsent.length === 0) return [];
    const ids = new Set(list.map(({ id }) => id));
    const stored = created
      .filter(({ id }) => !ids.has(id))
      .map((entry) => ({ ...entry, record: LocalDispatches.current(recordOf(entry.item, entry.id)) }))
      .filter(
        ({ item, at, listedAt = at + worstLag, record }) =>
          // Whoever sends a dispatch has it before them already. An appointment only comes where it will stay.
          (at > readAt && item.kind === "dispatch") || (Math.max(at, listedAt) > readAt && selects(record)),
      );
    // An edit is laid over its record, and is no second one.
    for (const { id } of stored) ids.add(id);
    // The server may have what waits for an answer that was lost.
    const listed = new Set(list.map(ownName));
    const waiting = unsent
      .filter(
        ({ id, content }) =>
          !ids.has(id) &&
          !ids.has(content.id) &&
          !LocalDispatchFlags.isDeleted(content.id) &&
          (content.id || !listed.has(ownName(content) ?? "")),
      )
      .filter(
        (item, at, all) => recipients === "each" || all.findIndex((other) => isSameText(other, item)) === at,
      );
    return [...stored.map(({ record }) => record), ...waiting.map((item) => recordOf(item))].reverse();
  },

  /**
   * What the reader has written for themselves and a list lacks that was read at that time, whatever the list selects:
   * where only the server can tell, what they have just done would seem to be still to do, and they would do it twice.
   */
  ownSince(readAt: number, list: readonly Dispatch[] = []): Dispatch[] {
    const isOwn = ({ userId = AppContext.userId }: Dispatch) => userId === AppContext.userId;
    const own = LocalDispatches.missingSince(readAt, list, "each", isOwn).filter(isOwn);
    return LocalDispatchFlags.skipDeleted(own);
  },

  /** What was written here and the server has got since then. */
  createdSince: (time: number): Dispatch[] =>
    ownSent()
      .filter(
        ({ item, at }) => at > time && item.kind === "dispatch" && !item.content.id && !item.isWithdrawn,
      )
      .map(({ item, id }) => recordOf(item, id)),

  /** The id that the server has given to what waited here under another. */
  storedId: (itemId?: string): string | undefined => sent.find(({ item }) => item.id === itemId)?.id,

  isWaiting: ({ id }: Pick<Dispatch, "id">): boolean => dispatchSender.items.some((item) => item.id === id),

  /** What is still to be sent of it, or to be taken back from the server. */
  itemsOf(dispatch: Partial<Dispatch>): readonly Item[] {
    const { id } = dispatch;
    const name = ownName(dispatch);
    const item = dispatchSender.items.find((other) => other.id === id);
    if (item) return dispatchSender.items.filter((other) => isSameText(item, other));
    const isCopyOf = ({ content, isWithdrawn }: Item) =>
      isWithdrawn && name !== undefined && ownName(content) === name;
    return dispatchSender.items.filter((other) => id && (other.content.id === id || isCopyOf(other)));
  },
};
