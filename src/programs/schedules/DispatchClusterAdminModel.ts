/*
 * Gives the inherited admin service the GraphQL documents for listing, reading, creating, updating
 * and deleting schedules of an org, and adds a read of a single one past the cache. The list query
 * takes just name, id and status; the other fields and the entries come with the item query.
 * read() returns the type derived from the user model's item query, so both item queries have to
 * select matching fields.
 */
import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import type { DispatchCluster } from "./DispatchClusterUserModel";

/** All schedules of the org, for its admins. Their entries have a service of their own. */
export class DispatchClusterAdminModel extends AdminDataService {
  override readonly path = "dispatchClusters";
  override readonly listQuery = adminGraphql(`
    query adminDispatchClusters($org: Uuid!) {
      dispatchClusters(org: $org) { name id status }
    }
  `);
  override readonly itemQuery = adminGraphql(`
    query adminDispatchCluster($org: Uuid!, $query: String) {
      dispatchClusters(org: $org, query: $query) {
        name id status tz startDate endDate updatedAt createdAt entityId entityKind userName swimlaneName
        trackerId trackerName options
        entries { id dispatchClusterId body startTime endTime dayMask batch }
      }
    }
  `);
  /**
   * Takes no name, unlike the user model's creation; a name goes in through updateString.
   */
  override readonly createString = adminGraphql(`
    mutation createDispatchCluster($org: Uuid!, $status: String) {
      createDispatchCluster(org: $org, status: $status) { result id }
    }
  `);
  /**
   * Can also set entityId and entityKind, which the user model's update leaves out. Entries aren't
   * among the variables.
   */
  override readonly updateString = adminGraphql(`
    mutation updateDispatchCluster(
      $org: Uuid!, $id: Uuid!, $name: String, $status: String, $tz: String, $startDate: LocalDate,
      $endDate: LocalDate, $entityId: Uuid, $entityKind: String, $options: String, $trackerId: Uuid
    ) {
      updateDispatchCluster(
        org: $org, id: $id, name: $name, status: $status, tz: $tz, startDate: $startDate, endDate: $endDate,
        entityId: $entityId, entityKind: $entityKind, options: $options, trackerId: $trackerId
      ) { result id }
    }
  `);
  override readonly deleteString = adminGraphql(`
    mutation deleteDispatchCluster($org: Uuid!, $id: Uuid!) {
      deleteDispatchCluster(org: $org, id: $id) { result records }
    }
  `);

  static get Instance(): DispatchClusterAdminModel {
    return instanceOf(DispatchClusterAdminModel);
  }

  /** The schedule as it is stored now. */
  async read(id: string): Promise<DispatchCluster | undefined> {
    const { data } = await this.itemFetch(id, undefined, { fetchPolicy: "no-cache" });
    // The query answers with a list even for one id; null or an empty list gives undefined.
    return data.dispatchClusters?.[0];
  }
}
