import { graphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const followUser = graphql(`
  mutation followUser($org: Uuid!, $userId: Uuid!) {
    followUser(userId: $userId, org: $org) {
      result
      error
    }
  }
`);

const unfollowUser = graphql(`
  mutation unfollowUser($org: Uuid!, $userId: Uuid!) {
    unfollowUser(userId: $userId, org: $org) {
      result
      error
    }
  }
`);

/** Follows people and stops following them. */
export class FollowService extends UserDataService {
  static get Instance(): FollowService {
    return instanceOf(FollowService);
  }

  follow(userId: string, isFollowed: boolean) {
    return isFollowed
      ? this.mutateNoRefetch({ userId }, followUser)
      : this.mutateNoRefetch({ userId }, unfollowUser);
  }
}
