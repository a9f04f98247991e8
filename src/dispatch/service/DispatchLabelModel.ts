import { AppContext } from "../../core/server/AppContext";
import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { UserDataService } from "../../core/server/UserDataService";
import type { Dispatch } from "../record/Dispatch";
import { DispatchEventState } from "./DispatchEventState";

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

const eventOf = (labelId: string) => `label:${labelId}`;

/** Puts labels on dispatches. It shows at once, and is taken back if the server refuses. */
export class DispatchLabelModel extends UserDataService {
  add(dispatchId: string, labelId: string): Promise<Reply<ResultOf<typeof addDispatchLabel>>> {
    return DispatchEventState.keepUnlessFailed(
      DispatchEventState.addLocalEvent(dispatchId, eventOf(labelId), AppContext.userId),
      this.send({
        mutation: addDispatchLabel,
        variables: { org: this.org, dispatchId, labelId },
        fetchPolicy: "no-cache",
      }),
    );
  }

  remove(dispatchId: string, labelId: string): Promise<Reply<ResultOf<typeof removeDispatchLabel>>> {
    return DispatchEventState.keepUnlessFailed(
      DispatchEventState.removeLocalEvent(dispatchId, eventOf(labelId), AppContext.userId),
      this.send({
        mutation: removeDispatchLabel,
        variables: { org: this.org, dispatchId, labelId },
        fetchPolicy: "no-cache",
      }),
    );
  }

  static hasLabel(labelId: string, dispatch: Partial<Dispatch>): boolean {
    const event = eventOf(labelId);
    if (DispatchEventState.wasDeleted(dispatch, event, AppContext.userId)) return false;
    return (
      DispatchEventState.userHasEvent(dispatch, event) ||
      (dispatch.materializedLabels ?? []).some((label) => label.labelId === labelId)
    );
  }
}
