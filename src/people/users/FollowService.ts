import type { AnyDocument } from "../../core/server/GraphClient";
import { graphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import { EventBus } from "../../core/support/events/EventBus";
import { FollowingCache } from "./FollowingCache";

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

/** Follows people and stops following them. The change shows at once, and goes back when the server says no. */
export class FollowService extends UserDataService {
  static get Instance(): FollowService {
    return instanceOf(FollowService);
  }

  followUser(userId: string): Promise<void> {
    return this.change(userId, true, followUser);
  }

  unfollowUser(userId: string): Promise<void> {
    return this.change(userId, false, unfollowUser);
  }

  private async change(userId: string, flag: boolean, document: AnyDocument): Promise<void> {
    const takeBack = FollowingCache.Instance.updateLocal(userId, flag);
    try {
      await this.mutateNoRefetch({ userId }, document);
    } catch (failure) {
      takeBack();
      throw failure;
    }
    await FollowingCache.Instance.refresh();
    // Lists that followed the mark may have asked before the server knew.
    EventBus.send(EventBus.SystemUserListRefresh, "following");
  }
}
