import { AdminDataService } from "../../core/server/AdminDataService";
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

  override async delete(dispatch: VariablesFor<this["deleteString"]>) {
    const { id } = dispatch as { id: string };
    startDeletion(id);
    try {
      return await super.delete(dispatch);
    } catch (failure) {
      takeDeletionBack(id);
      throw failure;
    }
  }
}
