import { AdminDataService } from "../../core/server/AdminDataService";
import { EntityQuery } from "../../core/server/EntityQuery";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf, type VariablesOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import type { VariablesFor } from "../../core/server/serviceVariables";
import { Visit } from "../../core/server/Visit";
import { EventBus } from "../../core/support/events/EventBus";
import { Role } from "../../core/support/records/Role";
import { withTrimmedNames } from "../../core/support/records/withTrimmedNames";
import { UserService } from "./UserService";

const userPage = adminGraphql(`
  fragment AdminUserPage on UserConnection {
    pageInfo {
      priorCursor
      startCursor
      endCursor
      hasNextPage
      hasPriorPage
      count
    }
    entries {
      name
      id
      first
      last
      email
      status
      timezone
      title
      role
      mobile
      createdAt
      updatedAt
      externalId
      externalStatus
      callerId
      currentSignInIp
      currentSignInAt
      locationCity
      locationRegion
      locationCountry
      labels
      groups
      dob
      gender
    }
    elapsedTime
  }
`);

const usersList = adminGraphql(
  `
  query adminUsers($org: Uuid!, $query: String!, $after: String, $first: Int = 10) {
    users(org: $org, query: $query, first: $first, after: $after) {
      ...AdminUserPage
    }
  }
`,
  [userPage],
);

const usersItem = adminGraphql(
  `
  query adminUser($org: Uuid!, $query: String!) {
    users(org: $org, query: $query) {
      ...AdminUserPage
      entries {
        image
      }
    }
  }
`,
  [userPage],
);

const devices = adminGraphql(`
  query userDevices($org: Uuid!, $userId: Uuid!) {
    userDevices(org: $org, userId: $userId) {
      id
      deviceType
      appVersion
      createdAt
      updatedAt
      lastRegistration
      notifySetting
      platformOsFamily
      platformOsVersion
      browserVersion
    }
  }
`);

const createUser = adminGraphql(`
  mutation createUser(
    $org: Uuid!
    $email: String!
    $first: String!
    $last: String!
    $mobile: String
    $groupId: Uuid
    $externalId: String
    $gender: String
    $genderDetail: String
    $dob: LocalDate
  ) {
    createUser(
      org: $org
      email: $email
      first: $first
      last: $last
      mobile: $mobile
      groupId: $groupId
      externalId: $externalId
      gender: $gender
      genderDetail: $genderDetail
      dob: $dob
    ) {
      result
      error
      records
    }
  }
`);

const updateMember = adminGraphql(`
  mutation updateMember(
    $org: Uuid!
    $id: Uuid!
    $status: String
    $role: String
    $externalId: String
    $title: String
    $externalStatus: String
  ) {
    updateMember(
      org: $org
      userId: $id
      status: $status
      role: $role
      externalId: $externalId
      title: $title
      externalStatus: $externalStatus
    ) {
      result
      error
      records
    }
  }
`);

type AdminUsersReply = ResultOf<typeof usersList>;
export type AdminUserReply = ResultOf<typeof usersItem>;
export type UserDevicesReply = ResultOf<typeof devices>;
export type NewUser = Omit<VariablesOf<typeof createUser>, "org">;
type MemberChange = Omit<VariablesOf<typeof updateMember>, "org">;

/** The people of an org, with what only its admins may know and change. */
export class AdminUserService extends AdminDataService {
  override readonly path = "users.entries";
  override readonly listQuery = usersList;
  override readonly itemQuery = usersItem;
  override readonly updateString = updateMember;

  static get Instance(): AdminUserService {
    return instanceOf(AdminUserService);
  }

  userQuery(query: string, first?: number, after?: string): Promise<Reply<AdminUsersReply>> {
    return this.queryNoUpdate(usersList, { query, first, after }, { fetchPolicy: "no-cache" });
  }

  getUser(id: string): Promise<Reply<AdminUserReply>> {
    return this.itemFetch(id, undefined, { fetchPolicy: "network-only" });
  }

  userDevices(userId: string): Promise<Reply<UserDevicesReply>> {
    return this.queryNoUpdate(devices, { userId }, { fetchPolicy: "network-only" });
  }

  /** Looks for them as a member does: not everybody who may create people may do so as an admin. */
  createUser(user: NewUser): Promise<string | undefined> {
    const query = `all users filter ${EntityQuery.test("email", "is", user.email.trim())}`;
    const people = Visit.now().of(UserService.Instance);
    return this.addOnce(withTrimmedNames(user), createUser, async () => {
      const { data } = await people.userQueryNoCache(query);
      return (data.users?.entries ?? []).map(({ id }) => id);
    });
  }

  /** Whoever has no status or role yet gets the usual ones. */
  override update(user: VariablesFor<this["updateString"]>) {
    const { status, role }: Partial<MemberChange> = user;
    return super.update({ ...user, status: status || "active", role: role || Role.User });
  }

  /** Retired members are found, too. */
  protected override identify(id: string): object {
    return { query: `id:${id} status=any` };
  }
}

AdminUserService.Instance.listen(() => EventBus.send(EventBus.SystemUserListRefresh));
