import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { Refusal } from "../../core/server/Refusal";
import { UserDataService } from "../../core/server/UserDataService";
import { Log } from "../../core/support/Log";
import { UserService } from "../../people/users/UserService";
import type { BookingHours } from "./BookingAvailability";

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

/** As many as an answer can have: an org may let everybody be booked. */
const mostOwners = 50_000;

/** When an org's people and rooms can be booked. */
export class ResourceAvailabilityService extends UserDataService {
  static get Instance(): ResourceAvailabilityService {
    return instanceOf(ResourceAvailabilityService);
  }

  /**
   * The org's windows, and those of each of these people who has some. Where nobody has, the windows count that aren't
   * known to be somebody else's.
   */
  async hoursOf(people: readonly string[]): Promise<BookingHours> {
    const users = this.visit.of(UserService.Instance);
    const blackoutMask = await this.getResources();
    if (people.length === 0) return { blackoutMask };
    const ownersIn = async (query: string) => {
      try {
        const { data } = await users.userQuery(query, mostOwners);
        return (data.users?.entries ?? []).map(({ id }) => id);
      } catch (failure) {
        // Admins can write what nobody understands. Any other failure says nothing of whose hours they are.
        if (!(failure instanceof Refusal)) throw failure;
        Log.error(failure);
        return [];
      }
    };
    const queries = [...new Set(blackoutMask.flatMap(({ query }) => query?.trim() || []))];
    const answers = await Promise.all(queries.map(async (query) => [query, await ownersIn(query)] as const));
    const owners = new Map(answers);
    const ownersOf = ({ query }: ResourceAvailability) => owners.get(query?.trim() ?? "") ?? [];
    const own = people
      .map((id) => blackoutMask.filter((window) => ownersOf(window).includes(id)))
      .filter((windows) => windows.length > 0);
    const unowned = blackoutMask.filter((window) => ownersOf(window).length === 0);
    return { blackoutMask, ofEach: own.length > 0 ? own : [unowned] };
  }

  /** Never from the cache: others book, too. */
  private async getResources(): Promise<ResourceAvailability[]> {
    const { data } = await this.queryNoCache(resourceAvailability, { query: "" });
    // An answer without a list says nothing about the times.
    if (!data.resourceAvailability) throw new Error("The availabilities could not be read");
    return data.resourceAvailability.filter(({ status }) => status !== "retired");
  }
}
