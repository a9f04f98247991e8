import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { Refusal } from "../../core/server/Refusal";
import { UserDataService } from "../../core/server/UserDataService";
import { Log } from "../../core/support/Log";
import { UserService } from "../../people/users/UserService";

const resourceAvailability = graphql(`
  query resourceAvailability($org: Uuid!, $query: String) {
    resourceAvailability(org: $org, query: $query) {
      updatedAt
      createdAt
      name
      description
      status
      periodStart
      periodEnd
      timeExpression
      timezone
      query
    }
  }
`);

type ResourceAvailability = NonNullable<
  ResultOf<typeof resourceAvailability>["resourceAvailability"]
>[number];

/** More than ever share a resource's hours. */
const mostOwners = 1000;

/** When an org's people and rooms can be booked. */
export class ResourceAvailabilityService extends UserDataService {
  static get Instance(): ResourceAvailabilityService {
    return instanceOf(ResourceAvailabilityService);
  }

  /** When these people can be booked, as far as the org's windows tell whose they are. Without anybody, all hours count. */
  async hoursOf(people: readonly string[]): Promise<ResourceAvailability[]> {
    const users = this.visit.of(UserService.Instance);
    const windows = await this.getResources();
    if (people.length === 0) return windows;
    const owners = new Set(windows.flatMap(({ query }) => query?.trim() || []));
    const isTheirs = async (query: string) => {
      try {
        const { data } = await users.userQuery(query, mostOwners);
        return Boolean(data.users?.entries?.some(({ id }) => people.includes(id!)));
      } catch (failure) {
        // Admins can write what nobody understands. Any other failure says nothing of whose hours they are.
        if (!(failure instanceof Refusal)) throw failure;
        Log.error(failure);
        return false;
      }
    };
    const answers = await Promise.all(
      [...owners].map(async (query) => ((await isTheirs(query)) ? query : [])),
    );
    const theirs = new Set(answers.flat());
    return theirs.size > 0 ? windows.filter(({ query }) => theirs.has(query?.trim() ?? "")) : windows;
  }

  /** Never from the cache: others book, too. */
  private async getResources(): Promise<ResourceAvailability[]> {
    const { data } = await this.queryNoCache(resourceAvailability, { query: "" });
    // An answer without a list says nothing about the times.
    if (!data.resourceAvailability) throw new Error("The availabilities could not be read");
    return data.resourceAvailability.filter(({ status }) => status !== "retired");
  }
}
