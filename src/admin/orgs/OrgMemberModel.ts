import { AdminDataService } from "../../core/server/AdminDataService";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";

/** Without an `orgId`, to the current org. */
export const addOrgMember = adminGraphql(`
  mutation addOrgMember($org: Uuid!, $orgId: Uuid, $userId: Uuid!, $role: String!) {
    addOrgMember(org: $org, orgId: $orgId, userId: $userId, role: $role) { result }
  }
`);

/** Who belongs to the orgs below this one. */
export class OrgMemberModel extends AdminDataService {
  static get Instance(): OrgMemberModel {
    return instanceOf(OrgMemberModel);
  }

  addOrgMember(orgId: string, userId: string, role: string): Promise<Reply<ResultOf<typeof addOrgMember>>> {
    return this.mutateNoRefetch({ orgId, userId, role }, addOrgMember);
  }
}
