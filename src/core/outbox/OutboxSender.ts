import { Visit } from "../server/Visit";
import { AppEvent } from "../support/events/AppEvent";
import { Outbox } from "./Outbox";
import type { OutboxFile } from "./OutboxFiles";
import type { OutboxItem, OutboxKind, Tried } from "./OutboxItem";

type AddOptions = {
  lane?: string;
  files?: readonly OutboxFile[];
  /** In which it was written, where something was waited for since. */
  visit?: Visit;
};

/** An item that was sent before. */
export type TriedItem<Content> = OutboxItem<Content> & { readonly tried: Tried<Content> };

type LookBack<Content, Answer> = {
  /** What the server has of it by now. Rejects when nobody knows. */
  find(item: TriedItem<Content>): Promise<Answer | undefined>;
  /** Takes from the server what `find` has found. What can't be taken back stays there, and counts as sent. */
  remove?(item: TriedItem<Content>, stored?: Answer): Promise<void>;
};

/**
 * One kind's way through the outbox. What is added stays on the device until the server has it, over reloads and lost
 * lines, or until its author signs out.
 *
 *     export const messageSender = new OutboxSender<ChatMessage, { uid: string }>("chat", (item) => post(item), { find });
 *     messageSender.add(message, { lane: channelId });
 *
 * An attempt that rejects is repeated, at once when the line is back, and holds the rest of its lane. One that the server
 * refuses lets the others pass. A line in `outboxSenders` of `app/start.ts` loads the sender for what
 * an earlier run left.
 */
export class OutboxSender<Content, Answer = void> {
  private readonly news: AppEvent<{ item: OutboxItem<Content>; answer?: Answer }>;

  constructor(
    readonly kind: OutboxKind,
    /** Sends under the item's own org and identity. What is `stored` of an earlier version is changed. */
    readonly send: (item: OutboxItem<Content>, stored?: Answer) => Promise<Answer>,
    /** Left away where the same thing can be sent twice without harm. */
    readonly lookBack?: LookBack<Content, Answer>,
  ) {
    this.news = new AppEvent(`outbox ${kind}`);
    Outbox.Instance.join(this);
  }

  /** What is not sent yet, oldest first; the same list until something changes. */
  get items(): readonly OutboxItem<Content>[] {
    return Outbox.Instance.itemsOf(this.kind) as readonly OutboxItem<Content>[];
  }

  add(content: Content, { lane = "", files = [], visit = Visit.now() }: AddOptions = {}) {
    return Outbox.Instance.add(this.kind, lane, content, files, visit) as OutboxItem<Content>;
  }

  /** An attempt of several steps has taken one. Resolves when later attempts know it, also after a reload. */
  note(id: string, content: Content): Promise<void> {
    return Outbox.Instance.note(id, content);
  }

  /** Hears of each change of an item, lastly of "sent" with the server's answer, or of "dropped". Answers with the way to stop. */
  listen(listener: (item: OutboxItem<Content>, answer?: Answer) => void): () => void {
    return this.news.listen(({ item, answer }) => listener(item, answer));
  }

  /** For the outbox alone. */
  tell(item: OutboxItem<Content>, answer?: Answer): void {
    this.news.send({ item, answer });
  }

  /** Somebody doesn't want to wait for the next attempt, or lets go what was held. */
  retry(id: string): void {
    Outbox.Instance.retry(id);
  }

  /** Somebody changes it, so that it must not go out meanwhile; `retry` or `revise` lets it go. False: it is gone. */
  hold(id: string): boolean {
    return Outbox.Instance.hold(id);
  }

  /** Another version takes its place, wherever it is on its way. False: it is gone. */
  revise(id: string, content: Content, files: readonly OutboxFile[] = []): boolean {
    return Outbox.Instance.revise(id, content, files);
  }

  /** Somebody gives it up. What may be on the server is taken back from there. */
  discard(id: string): void {
    Outbox.Instance.discard(id);
  }
}
