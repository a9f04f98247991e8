import { taken } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { GraphClient } from "../../core/server/GraphClient";
import { graphql } from "../../core/server/graphql";
import { accepted } from "../../core/server/Refusal";
import type { DispatchComment } from "../../dispatch/record/DispatchComment";
import { readDispatch } from "../../dispatch/service/readDispatch";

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

export function isStoredAs({ text, earlier }: NewComment, userId: string, comment: DispatchComment): boolean {
  return comment.userId === userId && comment.text === text && !earlier.includes(comment.id ?? "");
}

/** Comments that the server doesn't have yet. It removes none. */
export const commentSender = new OutboxSender<NewComment, DispatchComment>(
  "comment",
  async ({ content, lane: dispatchId, orgId }) => {
    const sent = GraphClient.Instance.mutate({
      mutation: addComment,
      variables: { org: orgId, dispatchId, text: content.text },
      fetchPolicy: "no-cache",
    });
    await taken(accepted(sent));
    return {};
  },
  {
    async find({ content, lane: dispatchId, orgId, userId }) {
      const dispatch = await readDispatch(dispatchId, orgId);
      return dispatch?.comments?.find((comment) => isStoredAs(content, userId, comment));
    },
  },
);
