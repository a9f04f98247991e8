import { AdminDataService } from "../server/AdminDataService";
import { adminGraphql, type ResultOf } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

const addParticipant = adminGraphql(`
  mutation addParticipant($org: Uuid!, $userId: Uuid!, $programId: Uuid!, $role: String) {
    addParticipant(org: $org, userId: $userId, programId: $programId, role: $role) {
      result
      id
    }
  }
`);

const removeParticipant = adminGraphql(`
  mutation removeParticipant($org: Uuid!, $userId: Uuid!, $programId: Uuid!) {
    removeParticipant(org: $org, userId: $userId, programId: $programId) {
      result
    }
  }
`);

const updateParticipant = adminGraphql(`
  mutation updateParticipant($org: Uuid!, $userId: Uuid!, $programId: Uuid!, $cohortId: Uuid, $role: String) {
    updateParticipant(org: $org, userId: $userId, programId: $programId, cohortId: $cohortId, role: $role) {
      result
    }
  }
`);

const updateParticipantState = adminGraphql(`
  mutation updateParticipantState(
    $org: Uuid!
    $userId: Uuid!
    $programId: Uuid!
    $cohortId: Uuid
    $state: String!
    $stateDetail: String
    $comments: String
  ) {
    updateParticipantState2(
      org: $org
      userId: $userId
      programId: $programId
      cohortId: $cohortId
      state: $state
      stateDetail: $stateDetail
      comments: $comments
    ) {
      result
    }
  }
`);

const clearParticipantCohort = adminGraphql(`
  mutation clearParticipantCohort(
    $org: Uuid!
    $userId: Uuid!
    $programId: Uuid!
    $cohortId: Uuid!
    $role: String
  ) {
    clearParticipantCohort(
      org: $org
      userId: $userId
      programId: $programId
      cohortId: $cohortId
      role: $role
    ) {
      result
    }
  }
`);

export type ProgramParticipant = NonNullable<
  ResultOf<ParticipantService["listQuery"]>["programParticipants"]
>[number];

type Role = string | null | undefined;
type CohortId = string | null | undefined;

/**
 * Who takes part in which program. A member has one entry in a program, trainers and observers have one for each
 * cohort that they look after.
 */
export class ParticipantService extends AdminDataService {
  override readonly path = "programParticipants";

  override readonly listQuery = adminGraphql(`
    query programParticipants($org: Uuid!, $userId: Uuid, $programId: Uuid) {
      programParticipants(org: $org, userId: $userId, programId: $programId) {
        programId
        userId
        cohortId
        cohortName
        role
        state
        stateDetail
        comments
        createdAt
        updatedAt
        startDate
        baseName
        name
        firstName
        lastName
        displayName
      }
    }
  `);

  static get Instance(): ParticipantService {
    return instanceOf(ParticipantService);
  }

  async listByUser(userId: string): Promise<ProgramParticipant[]> {
    return this.recordsIn(await this.queryNoUpdate(this.listQuery, { userId }));
  }

  async listByProgram(programId: string): Promise<ProgramParticipant[]> {
    return this.recordsIn(
      await this.queryNoUpdate(this.listQuery, { programId }, { fetchPolicy: "no-cache" }),
    );
  }

  /** One person's entries in a program, as the server has them now. */
  async entriesOf(userId: string, programId: string): Promise<ProgramParticipant[]> {
    const question = { userId, programId };
    const entries = this.recordsIn<ProgramParticipant>(
      await this.queryNoUpdate(this.listQuery, question, { fetchPolicy: "no-cache" }),
    );
    return entries.filter((entry) => entry.userId === userId && entry.programId === programId);
  }

  addUser(userId: string, programId: string, role: string) {
    return this.mutate({ userId, programId, role }, addParticipant);
  }

  removeUser(userId: string, programId: string) {
    return this.mutate({ userId, programId }, removeParticipant);
  }

  /** Puts somebody into a cohort. */
  updateUser(userId: string, programId: string, cohortId: CohortId, role: Role) {
    return this.mutate({ userId, programId, cohortId, role }, updateParticipant);
  }

  updateState(
    userId: string,
    programId: string,
    cohortId: CohortId,
    state: string,
    stateDetail?: string,
    comments?: string,
  ) {
    const change = { userId, programId, cohortId, state, stateDetail, comments };
    return this.mutate(change, updateParticipantState);
  }

  clearCohort(userId: string, programId: string, cohortId: string, role: Role) {
    return this.mutate({ userId, programId, cohortId, role }, clearParticipantCohort);
  }
}
