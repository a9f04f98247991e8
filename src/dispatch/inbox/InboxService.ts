import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const readInboxCount = graphql(`
  query readInboxCount($org: Uuid!) {
    start: readInboxCount(org: $org, query: "start") {
      count
      entity
    }
    active: readInboxCount(org: $org, query: "active") {
      count
      entity
    }
  }
`);

const advanceInboxStep = graphql(`
  mutation advanceInboxStep($org: Uuid!, $id: Uuid!, $from: String!, $to: String!, $payload: String) {
    advanceInboxStep(org: $org, id: $id, from: $from, to: $to, payload: $payload) {
      result
    }
  }
`);

const updateInboxStatus = graphql(`
  mutation updateInboxStatus($org: Uuid!, $id: Uuid!, $status: String!) {
    updateInboxStatus(org: $org, id: $id, status: $status) {
      result
    }
  }
`);

const updateAllInboxStatus = graphql(`
  mutation updateAllInboxStatus($org: Uuid!, $id: Uuid!, $status: String!) {
    updateAllInboxStatus(org: $org, id: $id, status: $status) {
      result
    }
  }
`);

type InboxCount = ResultOf<typeof readInboxCount>;

/** What an entry's step configures for its behaviours, by handle. */
type InboxStep = { config?: readonly { handle?: string; opts?: object }[] | null };

/** The signed-in person's workflow inbox: entries that a rule put before them, each at one step of the rule. */
export class InboxService extends UserDataService {
  override readonly listQuery = graphql(`
    query readInbox($org: Uuid!, $query: String!) {
      readInbox(org: $org, query: $query) {
        id
        userId
        ruleId
        ruleStep
        rulePayload
        title
        name
        nameStyle
        description
        state
        status
        ruleInstanceId
        stepBody
        createdAt
        updatedAt
        sinkId
        sourceId
        entityId
        entityKind
      }
    }
  `);

  static get Instance(): InboxService {
    return instanceOf(InboxService);
  }

  /** The query makes no difference: both counts always come. */
  readCount(_query?: string): Promise<Reply<InboxCount>> {
    return this.client.query({
      query: readInboxCount,
      variables: { org: this.org },
      fetchPolicy: "network-only",
    });
  }

  advanceStep(
    id: string,
    from: string,
    to: string,
    payload?: string,
  ): Promise<Reply<ResultOf<typeof advanceInboxStep>>> {
    return this.mutateNoRefetch({ id, from, to, payload }, advanceInboxStep);
  }

  updateInboxStatus(id: string, status: string): Promise<Reply<ResultOf<typeof updateInboxStatus>>> {
    return this.mutateNoRefetch({ id, status }, updateInboxStatus);
  }

  updateAllInboxStatus(id: string, status: string): Promise<Reply<ResultOf<typeof updateAllInboxStatus>>> {
    return this.mutateNoRefetch({ id, status }, updateAllInboxStatus);
  }

  /** The options of a behaviour: its `fields` themselves, or as "$…:handle" those that the step holds. */
  static processOpts(step: InboxStep, { fields }: { fields?: string | null }): object {
    if (fields?.startsWith("$")) {
      const handle = fields.split(":").at(-1) || "---";
      const opts = step.config?.find((entry) => entry.handle === handle)?.opts;
      if (opts) return opts;
    }
    return { value: fields };
  }
}
