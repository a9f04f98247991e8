import { Outbox } from "./Outbox";
import type { OutboxItem, OutboxKind } from "./OutboxItem";

export type OutboxListener<Content, Answer> = (item: OutboxItem<Content>, answer?: Answer) => void;

/**
 * One kind's way through the outbox: what is added is kept on the device until the server has it, over reloads and
 * lost lines, and leaves it at sign-out.
 *
 *     export const messageSender = new OutboxSender<ChatMessage, { uid: string }>("chat", async (item) => post(item));
 *     messageSender.add(message, { lane: channelId });
 *
 * An attempt that rejects is repeated, at once when the line is back, and holds the rest of its lane. One that rejects
 * with an `OutboxRefusal` is put aside. The line in `outboxSenders` of `app/start.ts` loads the sender for what an
 * earlier run left.
 */
export class OutboxSender<Content, Answer = void> {
  constructor(
    readonly kind: OutboxKind,
    /** Sends under the item's own org and identity. */
    readonly attempt: (item: OutboxItem<Content>) => Promise<Answer>,
  ) {
    Outbox.Instance.join(this);
  }

  /** What is not sent yet, oldest first; the same list until something changes. */
  get items(): readonly OutboxItem<Content>[] {
    return Outbox.Instance.itemsOf(this.kind) as readonly OutboxItem<Content>[];
  }

  add(content: Content, { lane = "", files = [] }: { lane?: string; files?: readonly File[] } = {}) {
    return Outbox.Instance.add(this.kind, lane, content, files) as OutboxItem<Content>;
  }

  /** Hears of each change of an item, lastly of "sent" with the server's answer. Answers with the way to stop. */
  listen(listener: OutboxListener<Content, Answer>): () => void {
    return Outbox.Instance.listen(this.kind, listener as OutboxListener<unknown, unknown>);
  }

  /** Somebody asks for it by hand; one that was refused is tried again too. */
  retry(id: string): void {
    Outbox.Instance.retry(id);
  }

  /** Somebody gives it up. */
  discard(id: string): void {
    Outbox.Instance.discard(id);
  }
}
