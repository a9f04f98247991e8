import { type ProgramQueryPage, programQuery } from "../../core/programs/programQuery";
import { EntityQuery } from "../../core/server/EntityQuery";
import type { ReadOptions } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const programsForUser = graphql(`
  query programsForUser($org: Uuid!, $id: Uuid!) {
    programsForUser(org: $org, id: $id) {
      id
      name
      programKind
      baseHandle
      baseName
      color
      createdAt
      updatedAt
      startDate
      duration
      cohortName
      cohortId
    }
  }
`);

const programKind = graphql(`
  query programKind($org: Uuid!, $query: String!) {
    programKind(org: $org, query: $query) {
      id
      name
      document
      status
      color
      updatedAt
      createdAt
      priority
      handle
    }
  }
`);

const eligiblePrograms = graphql(`
  query eligiblePrograms($org: Uuid!) {
    eligiblePrograms(org: $org) {
      name
      id
      handle
      status
      document
      duration
      color
      sku
      createdAt
      updatedAt
      logoId
      description
      priority
      catalogRules
    }
  }
`);

const programCountQuery = graphql(`
  query programCountQuery($org: Uuid!, $query: String!) {
    programCountQuery(org: $org, query: $query) {
      count
      entity
    }
  }
`);

export type EligibleProgram = NonNullable<ResultOf<typeof eligiblePrograms>["eligiblePrograms"]>[number];
type SeriesKind = NonNullable<ResultOf<typeof programKind>["programKind"]>[number];

/** The programs of members, and the kinds that they can join. */
export class ProgramService extends UserDataService {
  override readonly listQuery = graphql(`
    query programs($org: Uuid!, $query: String!) {
      programs(org: $org, query: $query) {
        id
        programKind
        status
        name
        baseName
        handle
        baseHandle
        color
        document
        baseDocument
        createdAt
        updatedAt
        startDate
        duration
        mode
        cohortName
        cohortId
        priority
      }
    }
  `);

  static get Instance(): ProgramService {
    return instanceOf(ProgramService);
  }

  async programKind(id: string, options?: ReadOptions): Promise<readonly SeriesKind[] | undefined> {
    const { data } = await this.query(programKind, { query: EntityQuery.id(id) }, options);
    return data && (data.programKind ?? []);
  }

  /** Not filed: the reader can be in the same programs, in another cohort. */
  async programsForOtherUser(id: string) {
    const { data } = await this.query(programsForUser, { id }, { fetchPolicy: "no-cache" });
    return data.programsForUser ?? [];
  }

  async eligiblePrograms(): Promise<readonly EligibleProgram[]> {
    const { data } = await this.queryNoCache(eligiblePrograms, {});
    return data.eligiblePrograms ?? [];
  }

  async programQuery(query: string): Promise<ProgramQueryPage | null | undefined> {
    return (await programQuery(query)).data.programQuery;
  }

  async count(query: string, cached = false) {
    const variables = { query };
    const { data } = cached
      ? await this.query(programCountQuery, variables)
      : await this.queryNoCache(programCountQuery, variables);
    return data.programCountQuery;
  }
}

export type ProgramRecord = NonNullable<ResultOf<ProgramService["listQuery"]>["programs"]>[number];
