import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import { createDisplayName, displayName, firstInitial, fullName, userName } from "./displayNames";
import { abreviated, fields } from "./userAttributes";

const userPage = graphql(`
  fragment UserPage on UserConnection {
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
      username
      id
      first
      last
      email
      status
      timezone
      role
      mobile
      createdAt
      updatedAt
      groups
      labels
      title
      dob
      gender
      genderDetail
    }
    elapsedTime
  }
`);

const usersList = graphql(
  `
  query users($org: Uuid!, $query: String!, $after: String, $first: Int, $users: [Uuid!]) {
    users(org: $org, query: $query, first: $first, after: $after, users: $users) {
      ...UserPage
    }
  }
`,
  [userPage],
);

const profilesById = graphql(`
  query findUserById($idList: [Uuid!]!) {
    findUserById(idList: $idList) {
      email
      name
      id
      timezone
      first
      last
    }
  }
`);

const updateUserProfileImage = graphql(`
  mutation updateUserProfileImage($id: Uuid!, $image: String!, $org: Uuid!) {
    updateUserProfileImage(id: $id, image: $image, org: $org) {
      result
    }
  }
`);

export type UsersReply = ResultOf<typeof usersList>;
export type ProfilesReply = ResultOf<typeof profilesById>;

/** The people of an org, as its members see them. */
export class UserService extends UserDataService {
  static readonly Active = "active";
  static readonly Retired = "retired";
  static readonly fields = fields;
  static readonly abreviated = abreviated;

  static readonly fullName = fullName;
  static readonly createDisplayName = createDisplayName;
  static readonly displayName = displayName;
  static readonly userName = userName;
  static readonly firstInitial = firstInitial;

  override readonly listQuery = usersList;

  override readonly itemQuery = graphql(
    `
    query user($org: Uuid!, $query: String!) {
      users(org: $org, query: $query) {
      ...UserPage
    }
    }
  `,
    [userPage],
  );

  static get Instance(): UserService {
    return instanceOf(UserService);
  }

  /** One page of the people whom a query text selects; the cache may answer. */
  userQuery(query: string, first?: number, after?: string): Promise<Reply<UsersReply>> {
    return this.query(usersList, { query, first, after });
  }

  userQueryNoCache(query: string, first?: number, after?: string): Promise<Reply<UsersReply>> {
    return this.queryNoCache(usersList, { query, first, after });
  }

  searchById(idList: string[]): Promise<Reply<ProfilesReply>> {
    return this.singleNoCache({ idList }, undefined, profilesById);
  }

  /** For somebody else's picture; the signed-in person's own belongs to `ProfileService`. */
  updateProfileImage(id: string, image: string): Promise<Reply<ResultOf<typeof updateUserProfileImage>>> {
    return this.mutateNoRefetch({ id, image }, updateUserProfileImage);
  }
}
