import { taken } from "../../core/outbox/OutboxRefusal";
import { OutboxSender } from "../../core/outbox/OutboxSender";
import { AppContext } from "../../core/server/AppContext";
import { EntityQuery } from "../../core/server/EntityQuery";
import { GraphClient, type Reply } from "../../core/server/GraphClient";
import { adminGraphql, graphql } from "../../core/server/graphql";
import { accepted, Refusal } from "../../core/server/Refusal";
import { EventBus } from "../../core/support/events/EventBus";
import { Log } from "../../core/support/Log";
import { notices } from "../../ui/notices/notices";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import { act } from "./actionSender";
import { DispatchAction } from "./DispatchAction";
import { dispatchItem } from "./dispatchReads";

const deleteDispatch = graphql(`
  mutation deleteDispatch($org: Uuid!, $dispatchId: Uuid!) {
    deleteDispatch(org: $org, dispatchId: $dispatchId) {
      result
      error
    }
  }
`);

const adminDeleteDispatch = adminGraphql(`
  mutation adminDeleteDispatch($org: Uuid!, $id: String!) {
    deleteDispatch(org: $org, id: $id) {
      result
    }
  }
`);

type Deletion = {
  id: string;
  /** It can have been the response to this one. */
  linkedId?: string | null;
  /** Deletes what others wrote. */
  asAdmin?: boolean;
};

/** Nothing when it is gone. Rejects when nobody knows. */
async function read(id: string, org: string) {
  const { data } = await GraphClient.Instance.query({
    query: dispatchItem,
    variables: { org, query: EntityQuery.id(id) },
    fetchPolicy: "no-cache",
  });
  if (!data.dispatches) throw new Error(`No answer about dispatch ${id}`);
  return data.dispatches.entries?.[0];
}

/** Rejects with a final refusal when the server keeps the dispatch. */
export async function deleteStored({ id, asAdmin }: Deletion, org: string): Promise<void> {
  const client = GraphClient.Instance;
  const sent: Promise<Reply<object>> = asAdmin
    ? client.adminMutate({ mutation: adminDeleteDispatch, variables: { org, id } })
    : client.mutate({
        mutation: deleteDispatch,
        variables: { org, dispatchId: id },
        // The answer shares the dispatch's id, and so would share its place in the cache.
        fetchPolicy: "no-cache",
      });
  await taken(accepted(sent), { isLastWord: true }).catch(async (failure) => {
    // It went with an earlier attempt, or somebody else was first.
    if (await taken(read(id, org), { isLastWord: true })) throw failure;
  });
}

/** A task whose response is gone waits for one again. */
async function reopenTask({ id, linkedId }: Deletion, org: string): Promise<void> {
  const task = linkedId ? await read(linkedId, org) : undefined;
  const response = task?.actions?.find(
    ({ event, payload }) => event === DispatchAction.Response && payload === id,
  );
  if (!linkedId || !response) return;
  const { userId } = response;
  const removal = { dispatchId: linkedId, event: DispatchAction.Response, org };
  const isOwn = userId === AppContext.userId;
  void act(
    isOwn
      ? { ...removal, mutation: "removeAction" }
      : { ...removal, mutation: "removeUserAction", userId: userId! },
  ).catch(Log.error);
}

/** The dispatch leaves all lists at once, and comes back if the server keeps it. */
export const deletionSender = new OutboxSender<Deletion>("deletion", async ({ content, orgId }) => {
  await deleteStored(content, orgId);
  await reopenTask(content, orgId).catch((failure) => {
    // The entry is gone, whoever may see its task.
    if (!(failure instanceof Refusal)) throw failure;
  });
});

deletionSender.listen(({ id: itemId, state, reason, content: { id } }) => {
  if (state === "sent") EventBus.send(EventBus.DispatchLocalDelete);
  else if (state === "held") {
    LocalDispatchFlags.restoreDispatch(id);
    deletionSender.discard(itemId);
    EventBus.send(EventBus.DispatchLocalUpdate);
    notices.refuse(reason);
  } else if (state !== "dropped" && !LocalDispatchFlags.isDeleted(id)) {
    LocalDispatchFlags.deleteDispatch(id);
    EventBus.send(EventBus.DispatchLocalDeleteStart, id);
  }
});
