/*
 * Holds the GraphQL documents for members' own schedules, and the types of their results. The two
 * queries stand outside the class so that ResultOf can derive types from them, and the class
 * passes the same constants to the inherited service. A change of the selected fields therefore
 * changes the types with it. read() fetches one schedule with its entries past the cache.
 */
import { EntityQuery } from "../../core/server/EntityQuery";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const listQuery = graphql(`
  query dispatchClusters($org: Uuid!) {
    dispatchClusters(org: $org) { name id status startDate updatedAt endDate }
  }
`);
const itemQuery = graphql(`
  query dispatchCluster($org: Uuid!, $query: String) {
    dispatchClusters(org: $org, query: $query) {
      name id status tz startDate endDate updatedAt createdAt entityId entityKind userName swimlaneName
      trackerId trackerName options
      entries { id dispatchClusterId body startTime endTime dayMask batch }
    }
  }
`);

/**
 * The intersection makes id a plain string, whatever the schema says about null, so code that
 * takes list entries needs no check for it.
 */
export type ScheduleListEntry = NonNullable<ResultOf<typeof listQuery>["dispatchClusters"]>[number] & {
  id: string;
};

/** A plan of recurring entries, for a user or a swimlane. */
export type DispatchCluster = NonNullable<ResultOf<typeof itemQuery>["dispatchClusters"]>[number];

/** The schedules that members keep for themselves. */
export class DispatchClusterUserModel extends UserDataService {
  override readonly listQuery = listQuery;
  override readonly itemQuery = itemQuery;
  /**
   * Asks for error besides result and id, which the update doesn't.
   */
  override readonly createString = graphql(`
    mutation createDispatchCluster($org: Uuid!, $status: String, $name: String) {
      createDispatchCluster(org: $org, status: $status, name: $name) { result id error }
    }
  `);
  /**
   * entityId and entityKind can be read but not set here; the admin model's update has both.
   */
  override readonly updateString = graphql(`
    mutation updateDispatchCluster(
      $org: Uuid!, $id: Uuid!, $name: String, $status: String, $tz: String, $startDate: LocalDate,
      $endDate: LocalDate, $options: String, $trackerId: Uuid
    ) {
      updateDispatchCluster(
        org: $org, id: $id, name: $name, status: $status, tz: $tz, startDate: $startDate, endDate: $endDate,
        options: $options, trackerId: $trackerId
      ) { result id }
    }
  `);
  override readonly deleteString = graphql(`
    mutation deleteDispatchCluster($org: Uuid!, $id: Uuid!) {
      deleteDispatchCluster(org: $org, id: $id) { result records }
    }
  `);

  static get Instance(): DispatchClusterUserModel {
    return instanceOf(DispatchClusterUserModel);
  }

  /** The schedule as it is stored now. */
  async read(id: string): Promise<DispatchCluster | undefined> {
    const { data } = await this.singleNoCache({ query: EntityQuery.id(id) }, {}, itemQuery);
    // No match gives undefined, whether the list is null or empty.
    return data.dispatchClusters?.[0];
  }
}
