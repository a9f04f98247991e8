import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { worstLag } from "../../core/support/timing/lateLists";
import type { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import type { DispatchAnswer } from "./dispatchAnswers";
import { dispatchSender, EditRefusal, type WaitingDispatch } from "./dispatchSender";
import { isOwnBatch } from "./newBatchId";
import { ownName } from "./ownName";
import { dispatchRead, latestRead, wasRead } from "./readDispatch";
import { recordOf, withEdit } from "./waitingRecords";

type Item = OutboxItem<WaitingDispatch>;
type Answer = Pick<DispatchAnswer, "dispatches" | "readAt">;

/**
 * Lists that were read before the server had it lack what was sent last. `replaced` is the time of the version that an
 * edit took the place of, `listedAt` when the first list had a new one.
 */
type Sent = { item: Item; id: string; at: number; replaced?: string | null; listedAt?: number };
const mostSent = 500;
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

/** The same for all for whom something new was written at once. */
const textOf = ({ id, isWithdrawn, content }: Item) =>
  !content.id && isOwnBatch(content.batchId) ? `${isWithdrawn} ${content.batchId}` : id;

/** Lists of its day don't have it yet: it was created, or moved from another day. */
const isNewThere = ({ content: { id, when, found } }: Item) => !id || (when && found && when !== found.when);

/** What was changed had to be read first, and `current` knows it by its id. */
const storedRecord = ({ item, id }: Sent) => (item.content.id ? ({ id } as Dispatch) : recordOf(item, id));

/**
 * The dispatches on this device: as the server had them last, with what was written here laid over them until it has
 * that, too.
 */
export const LocalDispatches = {
  /** Hears when any of them may read otherwise. */
  listen(listener: () => void): () => void {
    const stops = [dispatchSender, dispatchRead, LocalDispatchFlags].map((source) => source.listen(listener));
    return () => {
      for (const stop of stops) stop();
    };
  },

  /** Takes in what the server has just got from here. */
  noteSent(item: Item, id: string, replaced?: string | null): void {
    changes += 1;
    sent = [...sent, { item, id, at: Date.now(), replaced }].slice(-mostSent);
  },

  /** Takes in the answer of a list: what is read later and lacks something of it is right. */
  noteListed({ dispatches, readAt }: Answer): void {
    if (sent.length === 0) return;
    const versions = new Map(dispatches.map(({ id, updatedAt }) => [id, updatedAt]));
    for (const entry of sent) {
      const isBefore = entry.replaced && versions.get(entry.id) === entry.replaced;
      if (versions.has(entry.id) && !isBefore) entry.listedAt ??= readAt;
    }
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
   * What was written here, belongs to a list and is missing in its answer. That knows what the server got before it only
   * if some list had it by then, or half a minute later. What still waits has the id of its item.
   */
  missingIn({ dispatches, readAt }: Answer, belongs: (dispatch: Dispatch) => boolean): Dispatch[] {
    const created = ownSent().filter(({ item }) => isNewThere(item));
    const unsent = ownItems();
    if (created.length + unsent.length === 0) return [];
    const ids = new Set(dispatches.map(({ id }) => id));
    // Whoever edited what others had deleted looks for their own words.
    const gone = new Set(
      unsent.filter(({ reason }) => reason === EditRefusal.Deleted).map(({ content }) => content.id),
    );
    const stored = new Map(
      created
        .filter(({ id }) => !gone.has(id))
        .filter(({ id, at, listedAt = at + worstLag }) => !ids.has(id) && Math.max(at, listedAt) > readAt)
        .map((entry) => [entry.id, storedRecord(entry)]),
    );
    // An edit is laid over its record, and is no second one.
    for (const id of stored.keys()) ids.add(id);
    // The server may have what waits for an answer that was lost.
    const listed = new Set(dispatches.map(ownName));
    const waiting = unsent.filter(
      ({ id, content }) =>
        !ids.has(id) &&
        !ids.has(content.id) &&
        !LocalDispatchFlags.isDeleted(content.id) &&
        (content.id || !listed.has(ownName(content) ?? "")),
    );
    const current = LocalDispatches.currentList([...stored.values()]);
    const missing = [...current, ...waiting.map((item) => recordOf(item))];
    return LocalDispatchFlags.skipDeleted(missing).filter(belongs).reverse();
  },

  /**
   * What the reader has written for themselves and an answer lacks, whatever its question selects: where only the server
   * can tell, what they have just done would seem to be still to do, and they would do it twice.
   */
  ownMissingIn: (answer: Answer): Dispatch[] =>
    LocalDispatches.missingIn(answer, ({ userId = AppContext.userId }) => userId === AppContext.userId),

  /** With one for all recipients of what waits. */
  together(dispatches: readonly Dispatch[]): Dispatch[] {
    const texts = new Map<unknown, string>(dispatchSender.items.map((item) => [item.id, textOf(item)]));
    return [...new Map(dispatches.map((entry) => [texts.get(entry.id) ?? entry.id, entry])).values()];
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
    if (item) return dispatchSender.items.filter((other) => textOf(other) === textOf(item));
    const isCopyOf = ({ content, isWithdrawn }: Item) =>
      isWithdrawn && name !== undefined && ownName(content) === name;
    return dispatchSender.items.filter((other) => id && (other.content.id === id || isCopyOf(other)));
  },
};
