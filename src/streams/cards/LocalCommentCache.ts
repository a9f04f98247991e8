import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/EventBus";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchComment } from "../../dispatch/record/DispatchComment";
import { commentSender, isStoredAs, type NewComment } from "./commentSender";

/** A comment as lists show it; one that was written here and isn't stored yet has its item in the outbox. */
export type ShownComment = DispatchComment & { item?: OutboxItem<NewComment> };

/** Stored comments of this device that loaded dispatches may still lack. */
let sent: readonly OutboxItem<NewComment>[] = [];

commentSender.listen((item) => {
  if (item.state === "sent") sent = [...sent, item];
  EventBus.send(EventBus.CommentAdd, item.lane);
});

/** Comments written on this device, shown from the moment on in which they are posted. */
export const LocalCommentCache = {
  addComment({ id, comments }: Dispatch, text: string): void {
    const isSame = (comment: DispatchComment) =>
      comment.userId === AppContext.userId && comment.text === text;
    const earlier = (comments ?? []).filter(isSame).map((comment) => comment.id ?? "");
    if (id) commentSender.add({ text, earlier }, { lane: id });
  },

  /** The server's first, then those written here that it doesn't have yet. */
  getComments({ id, comments }: Dispatch): ShownComment[] {
    if (!id) return [];
    const stored: readonly DispatchComment[] = comments ?? [];
    const taken = new Set<DispatchComment>();
    const isMissing = ({ content, userId }: OutboxItem<NewComment>) => {
      const copy = stored.find((comment) => !taken.has(comment) && isStoredAs(content, userId, comment));
      if (copy) taken.add(copy);
      return !copy;
    };
    const local = [...sent, ...commentSender.items].filter(({ lane }) => lane === id).filter(isMissing);
    return [...stored, ...local.map(asComment)];
  },

  sendAgain: ({ item }: ShownComment): void => commentSender.retry(item?.id ?? ""),

  giveUp({ item }: ShownComment): void {
    if (!item) return;
    commentSender.discard(item.id);
    EventBus.send(EventBus.CommentAdd, item.lane);
  },

  count: (dispatch: Dispatch): number => LocalCommentCache.getComments(dispatch).length,

  clear(): void {
    sent = [];
  },
};

function asComment(item: OutboxItem<NewComment>): ShownComment {
  const at = new Date(item.writtenAt).toISOString();
  const { userId, userName } = AppContext;
  const comment = { id: item.id, userId, userName, text: item.content.text, createdAt: at, updatedAt: at };
  return item.state === "sent" ? comment : { ...comment, item };
}

signedOut.listen(LocalCommentCache.clear);
