import { graphql, type VariablesOf } from "../../core/server/graphql";

/** Both endpoints know these; each lets its callers touch other schedules. */
export const addClusterEntryToCluster = graphql(`
  mutation addClusterEntryToCluster(
    $org: Uuid!, $dispatchClusterId: Uuid!, $body: String, $startTime: Int, $endTime: Int, $dayMask: Int
  ) {
    addClusterEntryToCluster(
      org: $org, dispatchClusterId: $dispatchClusterId, body: $body, startTime: $startTime, endTime: $endTime,
      dayMask: $dayMask
    ) { id result }
  }
`);
export const updateClusterEntry = graphql(`
  mutation updateClusterEntry(
    $org: Uuid!, $id: Uuid!, $dispatchClusterId: Uuid!, $body: String, $startTime: Int, $endTime: Int, $dayMask: Int
  ) {
    updateClusterEntry(
      org: $org, id: $id, dispatchClusterId: $dispatchClusterId, body: $body, startTime: $startTime,
      endTime: $endTime, dayMask: $dayMask
    ) { id result }
  }
`);
export const deleteClusterEntry = graphql(`
  mutation deleteClusterEntry($org: Uuid!, $id: Uuid!, $dispatchClusterId: Uuid!) {
    deleteClusterEntry(org: $org, id: $id, dispatchClusterId: $dispatchClusterId) { id result }
  }
`);

/** What a schedule makes, on which weekdays and when. Times are minutes after midnight, the end up to 1440. */
export type ClusterEntry = Partial<Omit<VariablesOf<typeof updateClusterEntry>, "org">>;
