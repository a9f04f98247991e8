/*
 * Sends what people do to a dispatch, or take back, through an outbox that holds at most one
 * waiting item for each lane. An action names its mutation, and the document is looked up when the
 * item is sent. Callers get a promise that follows their item by id until it is sent or dropped. A
 * refused item is held first, then discarded with a notice, and that ends the promise too.
 */
import { taken } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { AppContext } from "../../core/server/AppContext";
import { GraphClient, type Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { accepted, Refusal } from "../../core/server/Refusal";
import { notices } from "../../ui/notices/notices";

const addAction = graphql(`
  mutation addAction($org: Uuid!, $dispatchId: Uuid!, $event: String!, $payload: String) {
    addAction(org: $org, dispatchId: $dispatchId, event: $event, payload: $payload) {
      result
      error
    }
  }
`);

const addUserAction = graphql(`
  mutation addUserAction(
    $org: Uuid!
    $dispatchId: Uuid!
    $userId: Uuid!
    $event: String!
    $payload: String
  ) {
    addUserAction(org: $org, dispatchId: $dispatchId, userId: $userId, event: $event, payload: $payload) {
      result
      error
    }
  }
`);

/**
 * reopenTask takes back another person's response with this one, and the current user's own with
 * removeAction.
 */
const removeUserAction = graphql(`
  mutation removeUserAction($org: Uuid!, $dispatchId: Uuid!, $userId: Uuid!, $event: String!) {
    removeUserAction(org: $org, dispatchId: $dispatchId, userId: $userId, event: $event) {
      result
      error
    }
  }
`);

const removeAction = graphql(`
  mutation removeAction($org: Uuid!, $dispatchId: Uuid!, $event: String!) {
    removeAction(org: $org, dispatchId: $dispatchId, event: $event) {
      result
      error
    }
  }
`);

/**
 * It declares no event, but an Action needs one all the same, because its lane is built from it.
 */
const addDispatchLabel = graphql(`
  mutation addDispatchLabel($org: Uuid!, $dispatchId: Uuid!, $labelId: Uuid!) {
    addDispatchLabel(org: $org, dispatchId: $dispatchId, labelId: $labelId) {
      result
      error
    }
  }
`);

const removeDispatchLabel = graphql(`
  mutation removeDispatchLabel($org: Uuid!, $dispatchId: Uuid!, $labelId: Uuid!) {
    removeDispatchLabel(org: $org, dispatchId: $dispatchId, labelId: $labelId) {
      result
      error
    }
  }
`);

const mutations = {
  addAction,
  addUserAction,
  removeUserAction,
  removeAction,
  addDispatchLabel,
  removeDispatchLabel,
};
type MutationName = keyof typeof mutations;

/** Something that somebody does to a dispatch, or takes back. */
export type Action = {
  mutation: MutationName;
  dispatchId: string;
  event: string;
  userId?: string;
  labelId?: string;
  payload?: string;
  /** That of the dispatch, where it can be another one than the current. */
  org?: string;
};
export type ActionReply = Reply<Partial<ResultOf<(typeof mutations)[MutationName]>>>;

/** One item for each mark of a person on a dispatch. */
export const actionLane = (dispatchId: string, event: string, userId = AppContext.userId): string =>
  `${dispatchId} ${event} ${userId}`;

/** A like given under way arrives when the line is back. The same change twice is one. */
export const actionSender = new OutboxSender<Action, ActionReply>(
  "action",
  ({ orgId, content: { mutation, org = orgId, ...variables } }) => {
    // The cast gives all the documents one type, so the compiler does not check that an action
    // brings the variables of its own mutation, such as labelId for a label.
    const document = mutations[mutation] as typeof addAction;
    const sent = GraphClient.Instance.mutate({ mutation: document, variables: { org, ...variables } });
    return taken(accepted(sent), { isLastWord: true });
  },
);

actionSender.listen(({ id, state, reason }) => {
  // The promise of act does not settle on "held", so a refused action has to be discarded for its
  // caller to hear of it.
  if (state !== "held") return;
  actionSender.discard(id);
  notices.refuse(reason);
});

/** Shows at once. Resolves when the server has it, and rejects when it refuses: then all is as it was. */
export function act(action: Action): Promise<ActionReply> {
  // Without a userId the lane is the current user's: "d1", "like" and user "u1" give "d1 like u1".
  const lane = actionLane(action.dispatchId, action.event, action.userId);
  const earlier = actionSender.items.find((item) => item.lane === lane);
  const { id } = earlier ?? actionSender.add(action, { lane });
  // The item keeps its id, so a like that is taken back while it waits becomes the removal, and
  // the promises of both calls settle with that one result.
  if (earlier) actionSender.revise(id, action);
  return new Promise((resolve, reject) => {
    const stop = actionSender.listen((item, answer) => {
      if (item.id !== id || (item.state !== "sent" && item.state !== "dropped")) return;
      stop();
      // A dropped item brings no answer, so its caller gets the reason as a Refusal.
      if (answer) resolve(answer);
      else reject(new Refusal(item.reason));
    });
  });
}
