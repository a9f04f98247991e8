import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const resourceAvailability = graphql(`
  query resourceAvailability($org: Uuid!, $query: String) {
    resourceAvailability(org: $org, query: $query) {
      updatedAt
      createdAt
      name
      description
      periodStart
      periodEnd
      timeExpression
      timezone
    }
  }
`);

type ResourceAvailability = NonNullable<
  ResultOf<typeof resourceAvailability>["resourceAvailability"]
>[number];

/** When an org's people and rooms can be booked. */
export class ResourceAvailabilityService extends UserDataService {
  static get Instance(): ResourceAvailabilityService {
    return instanceOf(ResourceAvailabilityService);
  }

  /** Never from the cache: others book, too. */
  async getResources(): Promise<ResourceAvailability[]> {
    const { data } = await this.queryNoCache(resourceAvailability, { query: "" });
    return data.resourceAvailability ?? [];
  }
}
