import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { dispatchSender, type WaitingDispatch } from "../../dispatch/service/dispatchSender";

type Item = OutboxItem<WaitingDispatch>;

/** What an editor took out of the outbox: it must not go out while its author changes it. */
export class HeldItems {
  private items: readonly Item[] = [];

  /** Those that are not on their way already. */
  take(items: readonly Item[]): readonly Item[] {
    this.items = items.filter(({ id }) => dispatchSender.hold(id));
    return this.items;
  }

  has(fileId: string): boolean {
    return this.items.some(({ files }) => files.some(({ id }) => id === fileId));
  }

  /** The version that an attempt may have stored already. */
  get earlier(): WaitingDispatch["earlier"] {
    const tried = this.items.filter(({ attempts }) => attempts > 0);
    if (tried.length === 0) return this.items.find(({ content }) => content.earlier)?.content.earlier;
    return {
      content: Object.assign({}, ...tried.map(({ content }) => content)),
      writtenAt: tried[0]!.writtenAt,
    };
  }

  /** Another editor goes on with them. */
  leave(): void {
    this.items = [];
  }

  /** They go out as they were. */
  release(): void {
    for (const { id } of this.items) dispatchSender.retry(id);
    this.items = [];
  }

  /** Another version takes their place, or none. */
  drop(): void {
    for (const { id } of this.items) dispatchSender.discard(id);
    this.items = [];
  }
}
