import { AdminDataService } from "../../core/server/AdminDataService";
import { accepted } from "../../core/server/accepted";
import { adminGraphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import type { VariablesFor } from "../../core/server/serviceVariables";
import { startDeletion, takeDeletionBack } from "./localDeletion";

/** Deletes dispatches of anybody in the org. */
export class DispatchAdminDeleteModel extends AdminDataService {
  override readonly deleteString = adminGraphql(`
    mutation adminDeleteDispatch($org: Uuid!, $id: String!) {
      deleteDispatch(org: $org, id: $id) {
        result
      }
    }
  `);

  static get Instance(): DispatchAdminDeleteModel {
    return instanceOf(DispatchAdminDeleteModel);
  }

  /** Resolves also when the deletion fails, with the failure. */
  override async delete(dispatch: VariablesFor<this["deleteString"]>) {
    const { id } = dispatch as { id: string };
    startDeletion(id);
    const reply = await super.delete(dispatch);
    if (!accepted(reply)) takeDeletionBack(id);
    return reply;
  }
}
