import { AdminDataService } from "../../core/server/AdminDataService";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { PeopleStore } from "./PeopleStore";

const labelsOfUser = adminGraphql(`
  query labelsByUser($org: Uuid!, $userId: Uuid) {
    labelUsers(org: $org, userId: $userId) {
      name
      userId
      labelId
    }
  }
`);

const addUserLabel = adminGraphql(`
  mutation addUserLabel($org: Uuid!, $userId: Uuid!, $labelId: Uuid!) {
    addUserLabel(org: $org, userId: $userId, labelId: $labelId) {
      result
      error
    }
  }
`);

const removeUserLabel = adminGraphql(`
  mutation removeUserLabel($org: Uuid!, $userId: Uuid!, $labelId: Uuid!) {
    removeUserLabel(org: $org, userId: $userId, labelId: $labelId) {
      result
      error
    }
  }
`);

/** The labels that admins put on people. */
export class UserLabelService extends AdminDataService {
  override readonly path = "labelUsers";

  override readonly listQuery = adminGraphql(`
    query labelUsers($org: Uuid!, $labelId: Uuid) {
      labelUsers(org: $org, labelId: $labelId) {
        name
        userId
        labelId
        userName
        createdAt
      }
    }
  `);

  static get Instance(): UserLabelService {
    return instanceOf(UserLabelService);
  }

  async labelsOf(userId: string): Promise<(string | null)[]> {
    const { data } = await this.queryNoUpdate(labelsOfUser, { userId }, { fetchPolicy: "no-cache" });
    return (data.labelUsers ?? []).map(({ labelId }) => labelId);
  }

  addLabelUser(userId: string, labelId: string): Promise<Reply<ResultOf<typeof addUserLabel>>> {
    return this.mutate({ userId, labelId }, addUserLabel);
  }

  removeLabelUser(userId: string, labelId: string): Promise<Reply<ResultOf<typeof removeUserLabel>>> {
    return this.mutate({ userId, labelId }, removeUserLabel);
  }
}

UserLabelService.Instance.listen(PeopleStore.hearOfMembers);
