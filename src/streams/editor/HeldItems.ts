import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { dispatchSender, type WaitingDispatch } from "../../dispatch/service/dispatchSender";

type Item = OutboxItem<WaitingDispatch>;

/** What an editor keeps in the outbox: it must not go out while its author changes it. */
export class HeldItems {
  items: readonly Item[] = [];

  take(items: readonly Item[]): readonly Item[] {
    this.items = items.filter(({ id }) => dispatchSender.hold(id));
    return this.items;
  }

  has(fileId: string): boolean {
    return this.items.some(({ files }) => files.some(({ id }) => id === fileId));
  }

  /** Somebody else decides about them from now on. */
  leave(): void {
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
