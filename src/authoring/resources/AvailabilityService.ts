import { AdminDataService } from "../../core/server/AdminDataService";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { dayIn, momentIn } from "../../core/support/clocksElsewhere";
import { dayjs } from "../../core/support/dates";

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

type Period = "periodStart" | "periodEnd";

/** The server keeps when the first and the last day of a period begin where the hours count; people choose days. */
function withPeriod<Window extends Pick<ResourceAvailability, Period | "timezone">>(
  window: Window,
  read: (date: string, zone: string | null) => string,
): Window {
  const { periodStart, periodEnd, timezone } = window;
  return {
    ...window,
    periodStart: periodStart ? read(periodStart, timezone) : null,
    periodEnd: periodEnd ? read(periodEnd, timezone) : null,
  };
}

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

  /** Their periods are days ("YYYY-MM-DD"). */
  async ofResource(id: string): Promise<readonly ResourceAvailability[]> {
    const reply = await this.queryNoUpdate(resourceAvailability, { id }, { fetchPolicy: "network-only" });
    return this.recordsIn<ResourceAvailability>(reply).map((window) =>
      withPeriod(window, (moment, zone) => dayIn(zone, moment)),
    );
  }

  updateResource(
    availability: ResourceAvailability,
  ): Promise<Reply<ResultOf<typeof updateResourceAvailability>>> {
    return this.mutateNoRefetch(
      withPeriod(availability, (day, zone) => momentIn(zone, dayjs(day)).toISOString()),
      updateResourceAvailability,
    );
  }

  deleteResource(id: string): Promise<Reply<ResultOf<typeof deleteResourceAvailability>>> {
    return this.mutateNoRefetch({ id }, deleteResourceAvailability);
  }
}
