import { GraphClient, type Reply } from "../server/GraphClient";
import { graphql, type ResultOf } from "../server/graphql";

const document = graphql(`
  query programQuery($org: Uuid!, $query: String!) {
    programQuery(org: $org, query: $query) {
      elapsedTime
      pageInfo {
        startCursor
        priorCursor
        hasNextPage
        count
      }
      entries {
        id
        programKind
        programId
        baseName
        baseHandle
        programGroup
        color
        createdAt
        updatedAt
        startDate
        endDate
        duration
        mode
        cohortName
        cohortId
        userName
        userId
        email
        state
        role
        orgStatus
        userYear
        allProgramCompletions
        allProgramIncomplete
        sameProgramCompletions
        sameProgramIncomplete
      }
    }
  }
`);

export type ProgramQueryPage = NonNullable<ResultOf<typeof document>["programQuery"]>;

/**
 * The enrolments that a program query selects. They may come by the ids of their programs: filed, all people of a program
 * would be one.
 */
export function programQuery(query: string): Promise<Reply<ResultOf<typeof document>>> {
  const { Instance } = GraphClient;
  return Instance.query({
    query: document,
    variables: { org: Instance.org, query },
    fetchPolicy: "no-cache",
  });
}
