import type { OutboxFile } from "./OutboxFiles";

/** What goes through the outbox. A new kind is a word here and a line in `outboxSenders` of `app/start.ts`. */
export type OutboxKind = "dispatch" | "deletion" | "chat" | "comment" | "action" | "favorite" | "appointment";

/** What of an item has left the device. The server may have it although its answer never came. */
export type Tried<Content = unknown> = {
  /** Each version that was sent, the latest last; stored files stand in it under their attachment's id. */
  readonly versions: readonly Content[];
  /** Until when the latest of them may still arrive: milliseconds since 1970. */
  readonly until: number;
};

/** Something that a person wrote and the server doesn't have yet. A change of it makes a new object. */
export type OutboxItem<Content = unknown> = {
  /** A UUID, the same in every attempt and after a reload: the server is told it, or asked for it, so that the item is stored once. */
  readonly id: string;
  readonly kind: OutboxKind;
  /** Items of one kind and lane, as the messages of a channel, go out in the order in which they were written. */
  readonly lane: string;
  /** Who wrote it, in which org: it never goes out under another name, nor into the org that happens to be open. */
  readonly userId: string;
  readonly orgId: string;
  /** Milliseconds since 1970. */
  readonly writtenAt: number;
  /** Plain data: text, numbers, lists, records. */
  readonly content: Content;
  /** All are stored before the first attempt; meanwhile later items of the lane go ahead. */
  readonly files: readonly OutboxFile[];
  /** How often it was sent. */
  readonly attempts: number;
  readonly tried?: Tried<Content>;
  /** Its author doesn't want it any more. It stays until nothing of it is left on the server. */
  readonly isWithdrawn?: boolean;
  /**
   * Both "failed" and "refused" are repeated; what was refused no longer holds its lane. "held" waits for its author,
   * over reloads too: they are changing it, or have to see first why it can't go out as it is. "sent" and "dropped" are
   * last words; what was withdrawn is "sent" where it had arrived and can't be taken back.
   */
  readonly state: "waiting" | "sending" | "failed" | "refused" | "held" | "sent" | "dropped";
  /** Why it was refused: the server's sentence, or a word that the kind's screens know. */
  readonly reason?: string;
};
