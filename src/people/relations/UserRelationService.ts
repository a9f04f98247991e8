import { addOnce } from "../../core/saving/addOnce";
import { ensureThere } from "../../core/saving/ensure";
import { AppContext } from "../../core/server/AppContext";
import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf, type VariablesOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import { withTrimmedNames } from "../../core/support/records/withTrimmedNames";
import type { RelatedPerson } from "./RelatedPerson";

const userRelations = graphql(`
  query userRelations($org: Uuid!, $id: Uuid!) {
    userRelations(org: $org, id: $id) {
      fromId
      toId
      fromIdOrg
      toIdOrg
      relation
    }
  }
`);

const relatedUserDetails = graphql(`
  query relatedUserDetails($org: Uuid!, $id: Uuid!) {
    relatedUserDetails(org: $org, id: $id) {
      id
      name
      first
      last
      mobile
      gender
      genderDetail
      dob
      timezone
      email
    }
  }
`);

const createRelatedUser = graphql(`
  mutation createRelatedUser(
    $org: Uuid!
    $email: String
    $first: String!
    $last: String!
    $brand: String
    $externalId: String
    $mobile: String
    $groupId: Uuid
    $groupHandle: String
    $gender: String
    $genderDetail: String
    $dob: LocalDate
    $timezone: String
    $relation: String!
  ) {
    createRelatedUser(
      org: $org
      email: $email
      first: $first
      last: $last
      brand: $brand
      externalId: $externalId
      groupHandle: $groupHandle
      mobile: $mobile
      groupId: $groupId
      gender: $gender
      genderDetail: $genderDetail
      dob: $dob
      timezone: $timezone
      relation: $relation
    ) {
      result
      id
    }
  }
`);

const updateRelatedUser = graphql(`
  mutation updateRelatedUser(
    $org: Uuid!
    $id: Uuid!
    $first: String
    $last: String
    $name: String
    $mobile: String
    $gender: String
    $genderDetail: String
    $dob: LocalDate
    $timezone: String
    $relation: String!
  ) {
    updateRelatedUser(
      org: $org
      id: $id
      first: $first
      last: $last
      name: $name
      mobile: $mobile
      gender: $gender
      relation: $relation
      genderDetail: $genderDetail
      dob: $dob
      timezone: $timezone
    ) {
      result
      id
    }
  }
`);

const createRelation = graphql(`
  mutation createRelation($org: Uuid!, $toId: Uuid!, $relation: String!) {
    createRelation(org: $org, toId: $toId, relation: $relation) {
      result
      id
    }
  }
`);

export type UserRelationsReply = ResultOf<typeof userRelations>;
export type RelatedUserReply = ResultOf<typeof relatedUserDetails>;
export type CreateRelatedUserVariables = VariablesOf<typeof createRelatedUser>;

/** The people whom a member is related to. They are users, whether or not they belong to the org. */
export class UserRelationService extends UserDataService {
  static get Instance(): UserRelationService {
    return instanceOf(UserRelationService);
  }

  /** The form sends the whole record back, so it must start from the latest one. */
  loadUser(id: string): Promise<Reply<RelatedUserReply>> {
    return this.singleNoCache({ id }, undefined, relatedUserDetails);
  }

  createUser(person: RelatedPerson): Promise<string | undefined> {
    const here = this.visit.of(this);
    return addOnce({
      what: person,
      place: "relatives",
      alike: () => here.relatives(),
      send: () =>
        here.mutateNoRefetch(withTrimmedNames(person) as CreateRelatedUserVariables, createRelatedUser),
    });
  }

  createRelation(toId: string, relation: string): Promise<void> {
    return ensureThere(
      () => this.mutateNoRefetch({ toId, relation }, createRelation),
      async () => (await this.relatives()).includes(toId),
    );
  }

  updateUser(id: string, person: RelatedPerson): Promise<Reply<ResultOf<typeof updateRelatedUser>>> {
    return this.mutateNoRefetch(
      { ...withTrimmedNames(person), id } as VariablesOf<typeof updateRelatedUser>,
      updateRelatedUser,
    );
  }

  private async relatives(): Promise<(string | null)[]> {
    const { data } = await this.listRelations();
    return (data.userRelations ?? []).map(({ fromId, toId }) => (toId === AppContext.userId ? fromId : toId));
  }

  listRelations(id: string = AppContext.userId): Promise<Reply<UserRelationsReply>> {
    return this.singleNoCache({ id }, undefined, userRelations);
  }
}
