import { taken } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { AppContext } from "../../core/server/AppContext";
import { GraphClient, type Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { accepted, Refusal } from "../../core/server/Refusal";
import { DispatchEventState } from "./DispatchEventState";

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

const mutations = { addAction, addUserAction, removeUserAction, removeAction };
type MutationName = keyof typeof mutations;

/** `org` is that of the dispatch, where it can be another one than the current. */
type Action = { dispatchId: string; event: string; userId?: string; payload?: string; org?: string };
type Change = Action & { mutation: MutationName };
type ActionReply = Reply<Partial<ResultOf<(typeof mutations)[MutationName]>>>;

/** A like given under way arrives when the line is back. The same change twice is one. */
const sender = new OutboxSender<Change, ActionReply>(
  "action",
  ({ orgId, content: { mutation, ...variables } }) => {
    const document = mutations[mutation] as typeof addAction;
    const sent = GraphClient.Instance.mutate({ mutation: document, variables: { org: orgId, ...variables } });
    return taken(accepted(sent));
  },
);
sender.listen(({ id, state }) => {
  if (state === "refused") sender.discard(id);
});

const { addLocalEvent, removeLocalEvent, keepUnlessFailed } = DispatchEventState;

/** Likes, answers, participants: what people do to a dispatch. It shows at once, and goes again if it is refused. */
export class DispatchActionService {
  static get Instance(): DispatchActionService {
    return instanceOf(DispatchActionService);
  }

  add(dispatchId: string, event: string, payload?: string, org = AppContext.orgId): Promise<ActionReply> {
    return keepUnlessFailed(
      addLocalEvent(dispatchId, event, AppContext.userId, payload),
      send("addAction", { dispatchId, event, payload, org }),
    );
  }

  addForUser(dispatchId: string, userId: string, event: string, payload?: string): Promise<ActionReply> {
    return keepUnlessFailed(
      addLocalEvent(dispatchId, event, userId, payload),
      send("addUserAction", { dispatchId, userId, event, payload }),
    );
  }

  removeForUser(dispatchId: string, userId: string, event: string): Promise<ActionReply> {
    return keepUnlessFailed(
      removeLocalEvent(dispatchId, event, userId),
      send("removeUserAction", { dispatchId, userId, event }),
    );
  }

  remove(dispatchId: string, event: string): Promise<ActionReply> {
    return keepUnlessFailed(
      removeLocalEvent(dispatchId, event, AppContext.userId),
      send("removeAction", { dispatchId, event }),
    );
  }
}

/** Changes of one mark arrive in the order in which they were made. */
function send(mutation: MutationName, action: Action): Promise<ActionReply> {
  const { dispatchId, event, userId = AppContext.userId } = action;
  const { id } = sender.add({ mutation, ...action }, { lane: `${dispatchId} ${event} ${userId}` });
  return new Promise((resolve, reject) => {
    const stop = sender.listen((item, answer) => {
      if (item.id !== id || (item.state !== "sent" && item.state !== "refused")) return;
      stop();
      if (answer) resolve(answer);
      else reject(new Refusal(item.reason));
    });
  });
}
