import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/EventBus";
import { nextId } from "../../core/support/ids";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchComment } from "../../dispatch/record/DispatchComment";

const localPrefix = "local_";
const posted = new Map<string, DispatchComment[]>();

/** Comments written on this device, shown until the server's copy arrives. */
export const LocalCommentCache = {
  addComment(dispatchId: string, text: string): void {
    const at = new Date().toISOString();
    const { userId, userName } = AppContext;
    const comment = { id: `${localPrefix}${nextId()}`, userId, userName, text, createdAt: at, updatedAt: at };
    posted.set(dispatchId, [...(posted.get(dispatchId) ?? []), comment]);
    EventBus.send(EventBus.CommentAdd, dispatchId);
  },

  /** The server's first, then those written here that it doesn't have yet. */
  getComments({ id, comments }: Dispatch): DispatchComment[] {
    if (!id) return [];
    const stored = comments ?? [];
    const local = posted.get(id);
    if (!local) return stored as DispatchComment[];
    const me = AppContext.userId;
    const isStored = ({ text }: DispatchComment) =>
      stored.some((comment) => comment.userId === me && comment.text === text);
    return [...stored, ...local.filter((comment) => !isStored(comment))];
  },

  count: (dispatch: Dispatch): number => LocalCommentCache.getComments(dispatch).length,

  clear: (): void => posted.clear(),
};

signedOut.listen(LocalCommentCache.clear);
