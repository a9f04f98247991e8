import { periodBound } from "../../calls/booking/periodBound";
import { newId } from "../../core/saving/addOnce";
import { AdminDataService } from "../../core/server/AdminDataService";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { dayIn, momentIn } from "../../core/support/dates/clocksElsewhere";
import { dayjs } from "../../core/support/dates/dates";

const resourceAvailability = adminGraphql(`
  query resourceAvailability($org: Uuid!, $id: Uuid!) {
    resourceAvailability(org: $org, id: $id) {
      id name description status query priority periodStart periodEnd timeExpression timezone
    }
  }
`);

const updateResourceAvailability = adminGraphql(`
  mutation updateResourceAvailability(
    $id: Uuid!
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
>[number] & { id: string };

/** The server keeps when the first and the last day of a period begin where the hours count; people choose days. */
function withPeriod(
  window: ResourceAvailability,
  read: (date: string, zone: string | null) => string,
): ResourceAvailability {
  const { periodStart, periodEnd, timezone } = window;
  return {
    ...window,
    periodStart: periodStart ? read(periodStart, timezone) : null,
    periodEnd: periodEnd ? read(periodEnd, timezone) : null,
  };
}

const dayOf = (bound: string, zone: string | null) => dayIn(zone, periodBound(zone, bound).toISOString());
const startOfDay = (day: string, zone: string | null) => momentIn(zone, dayjs(day)).toISOString();

/** When a resource can be booked, for those who decide it. Its periods are days ("YYYY-MM-DD"). */
export class AvailabilityService extends AdminDataService {
  override readonly path = "resourceAvailability";
  override readonly listQuery = resourceAvailability;
  override readonly itemQuery = resourceAvailability;
  override readonly updateString = updateResourceAvailability;

  override readonly createString = adminGraphql(`
    mutation createResourceAvailability($org: Uuid!, $resourceId: Uuid!) {
      createResourceAvailability(org: $org, resourceId: $resourceId) { result id }
    }
  `);

  static get Instance(): AvailabilityService {
    return instanceOf(AvailabilityService);
  }

  override recordsIn<Entry = ResourceAvailability>(reply: Reply): Entry[] {
    const windows = super.recordsIn<ResourceAvailability>(reply);
    return windows.map((window) => withPeriod(window, dayOf)) as Entry[];
  }

  async ofResource(id: string): Promise<ResourceAvailability[]> {
    const reply = await this.queryNoUpdate(resourceAvailability, { id }, { fetchPolicy: "network-only" });
    return this.recordsIn(reply);
  }

  /** Answers the id of an empty window. */
  async addTo(resourceId: string): Promise<string | undefined> {
    return newId(await this.mutate({ resourceId }, this.createString));
  }

  deleteResource(id: string) {
    return this.mutate({ id }, deleteResourceAvailability);
  }

  protected override withOrg(variables: object = {}): object {
    const isWindow = "periodStart" in variables;
    return super.withOrg(isWindow ? withPeriod(variables as ResourceAvailability, startOfDay) : variables);
  }
}

/** One window of a resource, as the console's drafts read and save it. */
export class EditedAvailability extends AvailabilityService {
  constructor(
    private readonly resourceId: string,
    private readonly id: string,
  ) {
    super();
  }

  override recordsIn<Entry = ResourceAvailability>(reply: Reply): Entry[] {
    return super.recordsIn<Entry & { id?: string }>(reply).filter(({ id }) => id === this.id);
  }

  protected override identify(): object {
    return { id: this.resourceId };
  }
}
