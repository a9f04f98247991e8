import { GraphClient, type Reply } from "../server/GraphClient";
import { graphql, type ResultOf } from "../server/graphql";

const document = graphql(`
  query userInProgress($org: Uuid!, $id: Uuid!) {
    userInProgress(org: $org, id: $id) {
      programKind
      id
      trainers {
        userId
        userName
        role
      }
      state
      cohortName
      cohortId
      startDate
      duration
      mode
      role
      baseName
    }
  }
`);

type ActiveProgressReply = ResultOf<typeof document>;
export type ProgramProgressEntry = NonNullable<ActiveProgressReply["userInProgress"]>[number];

/** The programs that a member is in at the moment. Not filed: the reader can be in them, too, in another cohort. */
export function activeProgress(userId: string): Promise<Reply<ActiveProgressReply>> {
  const { Instance } = GraphClient;
  return Instance.query({
    query: document,
    variables: { org: Instance.org, id: userId },
    fetchPolicy: "no-cache",
  });
}
