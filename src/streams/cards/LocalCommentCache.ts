import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { AppContext } from "../../core/server/AppContext";
import { EventBus } from "../../core/support/events/EventBus";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchComment } from "../../dispatch/record/DispatchComment";
import { commentSender, copiesOf, isSameText, type NewComment, sentComments } from "./commentSender";

/**
 * A comment as lists show it; one that was written here and isn't stored yet has its item in the outbox, and so has one
 * that its author wanted back.
 */
export type ShownComment = DispatchComment & { item?: OutboxItem<NewComment> };

commentSender.listen((item) => EventBus.send(EventBus.CommentAdd, item.lane));

/** Comments written on this device, shown from the moment on in which they are posted. */
export const LocalCommentCache = {
  addComment({ id, comments }: Dispatch, text: string): void {
    const isSame = (comment: DispatchComment) =>
      comment.userId === AppContext.userId && isSameText(comment.text, text);
    const earlier = (comments ?? []).filter(isSame).map((comment) => comment.id ?? "");
    if (id) commentSender.add({ text, earlier }, { lane: id });
  },

  /** The server's first, then those written here that it doesn't have yet. */
  getComments({ id, comments }: Dispatch): ShownComment[] {
    if (!id) return [];
    const stored: readonly DispatchComment[] = comments ?? [];
    const written = [...sentComments(id), ...commentSender.items.filter(({ lane }) => lane === id)];
    const copies = copiesOf(written, stored);
    const isStored = new Set(copies.values());
    return [
      ...stored.map((comment) => {
        const item = copies.get(comment);
        return item?.isWithdrawn ? { ...comment, item } : comment;
      }),
      ...written.filter((item) => !isStored.has(item)).map(asComment),
    ];
  },

  sendAgain: ({ item }: ShownComment): void => commentSender.retry(item?.id ?? ""),

  giveUp: ({ item }: ShownComment): void => commentSender.discard(item?.id ?? ""),

  count: (dispatch: Dispatch): number => LocalCommentCache.getComments(dispatch).length,
};

function asComment(item: OutboxItem<NewComment>): ShownComment {
  const at = new Date(item.writtenAt).toISOString();
  const { userId, userName } = AppContext;
  const comment = { id: item.id, userId, userName, text: item.content.text, createdAt: at, updatedAt: at };
  return item.state === "sent" && !item.isWithdrawn ? comment : { ...comment, item };
}
