import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { UnfinishedStore } from "../../core/unfinished/UnfinishedStore";
import { dispatchSender, type WaitingDispatch } from "../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";

type Item = OutboxItem<WaitingDispatch>;

/** The items of all editors in this window. */
const held = new Set<string>();

/** What an editor keeps in the outbox: it must not go out while its author changes it. */
export class HeldItems {
  items: readonly Item[] = [];

  take(items: readonly Item[]): readonly Item[] {
    for (const { id } of items) held.add(id);
    this.items = items.filter(({ id }) => dispatchSender.hold(id));
    return this.items;
  }

  has(fileId: string): boolean {
    return this.items.some(({ files }) => files.some(({ id }) => id === fileId));
  }

  /** Somebody else decides about them from now on. */
  leave(): void {
    for (const { id } of this.items) held.delete(id);
    this.items = [];
  }

  /** They go out as they were. */
  release(): void {
    for (const { id } of this.items) dispatchSender.retry(id);
    this.leave();
  }

  /** They are not wanted any more. */
  drop(): void {
    for (const { id } of this.items) dispatchSender.discard(id);
    this.leave();
  }
}

/** Whoever opens it again goes on with the draft, which names one of its items, or the dispatch that they change. */
function hasDraft(item: Item): boolean {
  const ids = LocalDispatches.itemsOf(item).flatMap(({ id, content }) => [id, content.id ?? id]);
  return UnfinishedStore.Instance.list().some(({ key }) => ids.some((id) => key.includes(id)));
}

/** Earlier versions of this client held a second answer of the day. */
const mayGo = ({ reason }: Item) => !reason || reason === "answered";

// A page that closed took its editor with it: what nobody has changed there goes on.
dispatchSender.listen((item) => {
  const isLeft = item.state === "held" && mayGo(item) && !held.has(item.id);
  if (isLeft && !hasDraft(item)) dispatchSender.retry(item.id);
});
