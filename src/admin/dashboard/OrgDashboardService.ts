import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { type Dayjs, machineFormat } from "../../core/support/dates/dates";

export type OrgDashboardRow = NonNullable<ResultOf<OrgDashboardService["listQuery"]>["orgDashboard"]>[number];

type Wanted = {
  entity: "chat" | "dispatch";
  from: Dayjs;
  until: Dayjs;
  /** Only what this person did. */
  userId?: string;
  /** The current org when not given. */
  org?: string;
};

/** What goes on in an org: a row for each chat message or dispatch. */
export class OrgDashboardService extends AdminDataService {
  override readonly path = "orgDashboard";

  override readonly listQuery = adminGraphql(`
    query orgDashboard($org: Uuid!, $entity: String!, $userId: Uuid, $from: LocalDate!, $until: LocalDate!) {
      orgDashboard(org: $org, entity: $entity, userId: $userId, from: $from, until: $until) {
        entity
        date
        grouping
        destination
        destinationKind
        destinationName
      }
    }
  `);

  static get Instance(): OrgDashboardService {
    return instanceOf(OrgDashboardService);
  }

  async getStats({ from, until, ...wanted }: Wanted): Promise<OrgDashboardRow[]> {
    const variables = { ...wanted, from: machineFormat(from), until: machineFormat(until) };
    // Years of activity are hundreds of thousands of rows. The cache would hold up the page for minutes.
    return this.recordsIn(await this.queryNoUpdate(this.listQuery, variables, { fetchPolicy: "no-cache" }));
  }
}
