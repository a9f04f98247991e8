import { AdminDataService } from "../server/AdminDataService";
import type { ReadOptions } from "../server/GraphClient";
import { adminGraphql, type ResultOf, type VariablesOf } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

const ticketFields = adminGraphql(`
  fragment AdminTicket on ProgramTicket {
    programId
    duration
    createdAt
    updatedAt
    state
    baseName
    userId
    programKindId
    name
    externalId
    startDate
    consumedAt
    lastLogin
    id
  }
`);

const search = adminGraphql(
  `
  query programTicketSearch($org: Uuid!, $state: String) {
    programTicketSearch(org: $org, state: $state) {
      ...AdminTicket
    }
  }
`,
  [ticketFields],
);

const consumeTicket = adminGraphql(`
  mutation consumeProgramTicket(
    $org: Uuid!
    $userId: Uuid!
    $programKindId: Uuid!
    $programId: Uuid!
    $id: Uuid!
  ) {
    consumeProgramTicket(
      org: $org
      userId: $userId
      programKindId: $programKindId
      programId: $programId
      id: $id
    ) {
      result
      id
    }
  }
`);

const cancelTicket = adminGraphql(`
  mutation cancelProgramTicket($org: Uuid!, $userId: Uuid!, $programKindId: Uuid!, $id: Uuid!) {
    cancelProgramTicket(org: $org, userId: $userId, programKindId: $programKindId, id: $id) {
      result
      id
    }
  }
`);

const freeTicket = adminGraphql(`
  mutation freeProgramTicket($org: Uuid!, $userId: Uuid!, $programKindId: Uuid!, $id: Uuid!) {
    freeProgramTicket(org: $org, userId: $userId, programKindId: $programKindId, id: $id) {
      result
      id
    }
  }
`);

export type ProgramTicket = NonNullable<ResultOf<typeof search>["programTicketSearch"]>[number];

type TicketKey = Pick<ProgramTicket, "id" | "userId" | "programKindId">;

const keyOf = ({ id, userId, programKindId }: TicketKey) => ({
  id: id!,
  userId: userId!,
  programKindId: programKindId!,
});

/** Seats in program kinds, each held by a member until it is used for a run. */
export class ProgramTicketAdminService extends AdminDataService {
  override readonly path = "programTickets";

  override readonly listQuery = adminGraphql(
    `
    query adminProgramTickets($org: Uuid!, $userId: Uuid, $programKindId: Uuid, $externalId: String) {
      programTickets(org: $org, userId: $userId, programKindId: $programKindId, externalId: $externalId) {
        ...AdminTicket
      }
    }
  `,
    [ticketFields],
  );

  override readonly createString = adminGraphql(`
    mutation addProgramTicket($org: Uuid!, $userId: Uuid!, $programKindId: Uuid!, $externalId: String) {
      addProgramTicket(org: $org, userId: $userId, programKindId: $programKindId, externalId: $externalId) {
        result
        id
      }
    }
  `);

  static get Instance(): ProgramTicketAdminService {
    return instanceOf(ProgramTicketAdminService);
  }

  async queryTickets(
    filter: Omit<VariablesOf<ProgramTicketAdminService["listQuery"]>, "org">,
    options?: ReadOptions,
  ): Promise<ProgramTicket[]> {
    return this.recordsIn(await this.queryNoUpdate(this.listQuery, filter, options));
  }

  async searchTickets(state: string): Promise<ProgramTicket[]> {
    const { data } = await this.queryNoUpdate(search, { state }, { fetchPolicy: "network-only" });
    return data.programTicketSearch ?? [];
  }

  give(userId: string, programKindId: string): Promise<string | undefined> {
    return this.addOnce({ userId, programKindId }, this.createString, async (here) =>
      (await here.queryTickets({ userId, programKindId }, { fetchPolicy: "no-cache" })).map(({ id }) => id),
    );
  }

  /** Uses a ticket for a run in its holder's place. */
  consume(variables: Omit<VariablesOf<typeof consumeTicket>, "org">) {
    return this.mutate(variables, consumeTicket);
  }

  cancel(ticket: TicketKey) {
    return this.mutate(keyOf(ticket), cancelTicket);
  }

  /** Releases it from its run. */
  free(ticket: TicketKey) {
    return this.mutate(keyOf(ticket), freeTicket);
  }
}
