import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { SessionService } from "../../core/server/SessionService";
import { UserDataService } from "../../core/server/UserDataService";
import { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import { listLag } from "../../core/support/timing/lateLists";

const getAvailablePrograms = graphql(`
  query getAvailablePrograms($org: Uuid!, $id: Uuid!) {
    getAvailablePrograms(org: $org, id: $id) {
      id
      programKind
      name
      baseName
      handle
      baseHandle
      color
      createdAt
      updatedAt
      startDate
      duration
      mode
    }
  }
`);
const programTicketConsume = graphql(`
  mutation programTicketConsume($org: Uuid!, $id: Uuid!, $programKindId: Uuid!, $programId: Uuid!) {
    programTicketConsume(org: $org, id: $id, programKindId: $programKindId, programId: $programId) { result }
  }
`);
const programTicketFree = graphql(`
  mutation programTicketFree($org: Uuid!, $id: Uuid!, $programKindId: Uuid!, $programId: Uuid!) {
    programTicketFree(org: $org, id: $id, programKindId: $programKindId, programId: $programId) { result }
  }
`);
const programJoin = graphql(`
  mutation programJoin($org: Uuid!, $programKindId: Uuid!, $programId: Uuid!) {
    programJoin(org: $org, programKindId: $programKindId, programId: $programId) { result }
  }
`);
const programDrop = graphql(`
  mutation programDrop($org: Uuid!, $programId: Uuid!) {
    programDrop(org: $org, programId: $programId) { result }
  }
`);

export type UpcomingRun = NonNullable<ResultOf<typeof getAvailablePrograms>["getAvailablePrograms"]>[number];
export type MemberTicket = NonNullable<
  ResultOf<ProgramTicketUserService["listQuery"]>["programTickets"]
>[number];

/** The signed-in member's seats in programs. */
export class ProgramTicketUserService extends UserDataService {
  override readonly listQuery = graphql(`
    query programTickets($org: Uuid!) {
      programTickets(org: $org) {
        programId
        createdAt
        updatedAt
        duration
        state
        baseName
        baseHandle
        userId
        programKindId
        name
        externalId
        startDate
        consumedAt
        color
        id
        participationRole
        participationProgramId
        participationState
        lastLogin
      }
    }
  `);

  static get Instance(): ProgramTicketUserService {
    return instanceOf(ProgramTicketUserService);
  }

  async listTickets(): Promise<readonly MemberTicket[]> {
    return (await this.listNoCache()).data.programTickets ?? [];
  }

  async listStartDates(programKindId: string): Promise<readonly UpcomingRun[]> {
    const { data } = await this.queryNoCache(getAvailablePrograms, { id: programKindId });
    return data.getAvailablePrograms ?? [];
  }

  consume(id: string, programKindId: string, programId: string): Promise<void> {
    return enrolment(this.mutateNoRefetch({ id, programKindId, programId }, programTicketConsume));
  }

  /** Leaves the run and keeps the ticket for another one. */
  free(id: string, programKindId: string, programId: string): Promise<void> {
    return enrolment(this.mutateNoRefetch({ id, programKindId, programId }, programTicketFree));
  }

  join(programKindId: string, programId: string): Promise<void> {
    return enrolment(this.mutateNoRefetch({ programKindId, programId }, programJoin));
  }

  drop(programId: string): Promise<void> {
    return enrolment(this.mutateNoRefetch({ programId }, programDrop));
  }
}

/**
 * Menus and pages show what belongs to the member's programs, and follow them. Also after a failure: the server may
 * have acted although its answer got lost.
 */
async function enrolment(sent: Promise<unknown>): Promise<void> {
  const visit = Visit.now();
  const renew = () => visit.isOpen && SessionService.Instance.renewOrg().catch(Log.error);
  try {
    await sent;
  } finally {
    renew();
    // Some servers list it only then.
    setTimeout(renew, listLag);
  }
}
