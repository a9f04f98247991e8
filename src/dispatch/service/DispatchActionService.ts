import { AppContext } from "../../core/server/AppContext";
import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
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

const { addLocalEvent, removeLocalEvent, keepIfAccepted } = DispatchEventState;

/** Likes, answers, participants: what people do to a dispatch. It shows at once, and goes again if it is refused. */
export class DispatchActionService extends UserDataService {
  static get Instance(): DispatchActionService {
    return instanceOf(DispatchActionService);
  }

  add(dispatchId: string, event: string, payload?: string): Promise<Reply<ResultOf<typeof addAction>>> {
    return keepIfAccepted(
      addLocalEvent(dispatchId, event, AppContext.userId, payload),
      this.mutateNoRefetch({ dispatchId, event, payload }, addAction),
    );
  }

  addForUser(
    dispatchId: string,
    userId: string,
    event: string,
    payload?: string,
  ): Promise<Reply<ResultOf<typeof addUserAction>>> {
    return keepIfAccepted(
      addLocalEvent(dispatchId, event, userId, payload),
      this.mutateNoRefetch({ dispatchId, userId, event, payload }, addUserAction),
    );
  }

  removeForUser(
    dispatchId: string,
    userId: string,
    event: string,
  ): Promise<Reply<ResultOf<typeof removeUserAction>>> {
    return keepIfAccepted(
      removeLocalEvent(dispatchId, event, userId),
      this.mutateNoRefetch({ dispatchId, userId, event }, removeUserAction),
    );
  }

  remove(dispatchId: string, event: string): Promise<Reply<ResultOf<typeof removeAction>>> {
    return keepIfAccepted(
      removeLocalEvent(dispatchId, event, AppContext.userId),
      this.mutateNoRefetch({ dispatchId, event }, removeAction),
    );
  }
}
