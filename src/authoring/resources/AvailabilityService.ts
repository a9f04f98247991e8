import { AdminDataService } from "../../core/server/AdminDataService";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";

const resourceAvailability = adminGraphql(`
  query resourceAvailability($org: Uuid!, $id: Uuid!) {
    resourceAvailability(org: $org, id: $id) {
      id name description status query priority periodStart periodEnd timeExpression timezone
    }
  }
`);

const updateResourceAvailability = adminGraphql(`
  mutation updateResourceAvailability(
    $id: Uuid
    $org: Uuid!
    $name: String
    $description: String
    $query: String
    $status: String
    $timeExpression: String
    $timezone: String
    $periodStart: DateTime
    $periodEnd: DateTime
  ) {
    updateResourceAvailability(
      id: $id
      org: $org
      name: $name
      description: $description
      query: $query
      status: $status
      timeExpression: $timeExpression
      timezone: $timezone
      periodStart: $periodStart
      periodEnd: $periodEnd
    ) { result id }
  }
`);

const deleteResourceAvailability = adminGraphql(`
  mutation deleteResourceAvailability($org: Uuid!, $id: Uuid!) {
    deleteResourceAvailability(org: $org, id: $id) { result }
  }
`);

/** A weekly window in which a resource can be booked. */
export type ResourceAvailability = NonNullable<
  ResultOf<typeof resourceAvailability>["resourceAvailability"]
>[number];

/** When a resource can be booked, for those who decide it. */
export class AvailabilityService extends AdminDataService {
  override readonly path = "resourceAvailability";
  override readonly listQuery = resourceAvailability;
  override readonly itemQuery = resourceAvailability;

  override readonly createString = adminGraphql(`
    mutation createResourceAvailability($org: Uuid!, $resourceId: Uuid) {
      createResourceAvailability(org: $org, resourceId: $resourceId) { result id }
    }
  `);

  static get Instance(): AvailabilityService {
    return instanceOf(AvailabilityService);
  }

  async ofResource(id: string): Promise<readonly ResourceAvailability[]> {
    return this.recordsIn(
      await this.queryNoUpdate(resourceAvailability, { id }, { fetchPolicy: "network-only" }),
    );
  }

  updateResource(
    availability: ResourceAvailability,
  ): Promise<Reply<ResultOf<typeof updateResourceAvailability>>> {
    return this.mutateNoRefetch(availability, updateResourceAvailability);
  }

  deleteResource(id: string): Promise<Reply<ResultOf<typeof deleteResourceAvailability>>> {
    return this.mutateNoRefetch({ id }, deleteResourceAvailability);
  }
}
