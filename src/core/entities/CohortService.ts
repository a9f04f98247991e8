import { isAsSent } from "../saving/addOnce";
import { AdminDataService } from "../server/AdminDataService";
import type { GraphWatch } from "../server/GraphClient";
import { adminGraphql, type ResultOf } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

const withCounts = adminGraphql(`
  query programCohortsWithCounts($org: Uuid!, $programId: Uuid!) {
    programCohorts(org: $org, programId: $programId) {
      name
      createdAt
      handle
      id
      memberCount
      trainers
      dangling
    }
  }
`);

type CountedCohorts = ResultOf<typeof withCounts>;

/** A part of a program's people. The counts are there where they were asked for. */
export type ProgramCohort = Partial<NonNullable<CountedCohorts["programCohorts"]>[number]>;

export class CohortService extends AdminDataService {
  override readonly path = "programCohorts";

  override readonly listQuery = adminGraphql(`
    query programCohorts($org: Uuid!, $programId: Uuid!) {
      programCohorts(org: $org, programId: $programId) {
        name
        createdAt
        handle
        id
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation addCohort($org: Uuid!, $programId: Uuid!, $handle: String!, $name: String) {
      addCohort(org: $org, programId: $programId, handle: $handle, name: $name) {
        result
        id
      }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteCohort($org: Uuid!, $id: Uuid!, $programId: Uuid!) {
      deleteCohort(org: $org, id: $id, programId: $programId) {
        result
      }
    }
  `);

  static get Instance(): CohortService {
    return instanceOf(CohortService);
  }

  listByProgram(programId: string): GraphWatch<ResultOf<CohortService["listQuery"]>> {
    return this.watch(this.listQuery, { programId }, { fetchPolicy: "network-only" });
  }

  listByProgramWithCounts(programId: string): GraphWatch<CountedCohorts> {
    return this.watch(withCounts, { programId }, { fetchPolicy: "network-only" });
  }

  addCohort(programId: string, values: { handle: string; name: string }): Promise<string | undefined> {
    return this.addOnce({ programId, ...values }, this.createString, async (here) => {
      const { data } = await here.queryNoUpdate(this.listQuery, { programId }, { fetchPolicy: "no-cache" });
      const alike = data.programCohorts?.filter((cohort) => isAsSent(cohort, values)) ?? [];
      return alike.map(({ id }) => id);
    });
  }
}
