import { NativeBridge } from "../../core/device/NativeBridge";
import type { OutboxItem } from "../../core/outbox/OutboxItem";
import { OutboxRefusal, taken } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { GraphClient } from "../../core/server/GraphClient";
import { graphql } from "../../core/server/graphql";
import { accepted, Refusal } from "../../core/server/Refusal";
import { signedOut } from "../../core/server/sessionEvents";
import type { DispatchComment } from "../../dispatch/record/DispatchComment";
import { readDispatch } from "../../dispatch/service/readDispatch";
import { say } from "../../locales/say";
import { failureText } from "../../ui/loading/failureText";
import { notices } from "../../ui/notices/notices";

const addComment = graphql(`
  mutation addComment($org: Uuid, $dispatchId: Uuid, $text: String) {
    addComment(org: $org, dispatchId: $dispatchId, text: $text) {
      result
      error
    }
  }
`);

/** A comment on its way to the dispatch that is its lane. */
export type NewComment = {
  text: string;
  /** Ids of the author's earlier comments in the same words: a further one is this. */
  earlier: readonly string[];
};

type CommentItem = OutboxItem<NewComment>;

/** A platform may store a text without the blanks around it, and with other line breaks. */
export const isSameText = (one?: string | null, other?: string | null): boolean =>
  one?.replace(/\s+/g, " ").trim() === other?.replace(/\s+/g, " ").trim();

/** The stored comments that were written here: each is the copy of one item. */
export function copiesOf(
  written: readonly CommentItem[],
  comments: readonly DispatchComment[],
): Map<DispatchComment, CommentItem> {
  const copies = new Map<DispatchComment, CommentItem>();
  for (const item of written) {
    const { text, earlier } = item.content;
    const isCopy = ({ id = "", userId, text: stored }: DispatchComment) =>
      userId === item.userId && isSameText(stored, text) && !earlier.includes(id ?? "");
    const copy = comments.find((comment) => isCopy(comment) && !copies.has(comment));
    if (copy) copies.set(copy, item);
  }
  return copies;
}

/** Comments of this device that loaded dispatches may still lack. */
let sent: readonly CommentItem[] = [];
export const sentComments = (dispatchId: string) => sent.filter(({ lane }) => lane === dispatchId);

/** Comments that the server doesn't have yet. It removes none. */
export const commentSender = new OutboxSender<NewComment, DispatchComment>(
  "comment",
  async ({ content, lane: dispatchId, orgId }) => {
    const sending = GraphClient.Instance.mutate({
      mutation: addComment,
      variables: { org: orgId, dispatchId, text: content.text },
      fetchPolicy: "no-cache",
    });
    try {
      await taken(accepted(sending), { isLastWord: true });
    } catch (failure) {
      if (!(failure instanceof OutboxRefusal)) throw failure;
      // Whoever has left an org gets their words back, too.
      if (await taken(readDispatch(dispatchId, orgId), { isLastWord: true })) throw failure;
      throw new OutboxRefusal(
        failure.message,
        say("dispatch.unsent.deleted", "This entry has been deleted meanwhile."),
        true,
      );
    }
    return {};
  },
  {
    async find(item) {
      const dispatch = await readDispatch(item.lane, item.orgId);
      const copies = copiesOf([...sentComments(item.lane), item], dispatch?.comments ?? []);
      return [...copies.keys()].find((comment) => copies.get(comment) === item);
    },
  },
);

commentSender.listen((item) => {
  if (item.state === "sent") sent = [...sent, item];
  if (item.state === "held") giveBack(item);
  else notices.settle(item.id);
});

/** Its author may be elsewhere by now, and a dispatch that is gone shows no comments. */
function giveBack({ id, reason, content: { text } }: CommentItem): void {
  const copy = () => NativeBridge.copyToClipboard(text);
  const drop = () => commentSender.discard(id);
  notices.show({
    text: `${say("dispatch.comment-unsent", "Not sent")}: ${failureText(new Refusal(reason))}`,
    unsent: {
      id,
      words: text,
      actions: [
        { id: "log.copy", defaultMessage: "Copy to clipboard", act: copy, isLasting: true },
        { id: "button.close", defaultMessage: "Close", act: drop },
      ],
    },
  });
}

signedOut.listen(() => {
  sent = [];
});
