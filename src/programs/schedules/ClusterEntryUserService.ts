import { accepted } from "../../core/server/accepted";
import { graphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import type { DispatchCluster } from "./DispatchClusterUserModel";

const addClusterEntryToCluster = graphql(`
  mutation addClusterEntryToCluster(
    $org: Uuid!, $dispatchClusterId: Uuid!, $body: String, $startTime: Int, $endTime: Int, $dayMask: Int
  ) {
    addClusterEntryToCluster(
      org: $org, dispatchClusterId: $dispatchClusterId, body: $body, startTime: $startTime, endTime: $endTime,
      dayMask: $dayMask
    ) { id result }
  }
`);
const updateClusterEntry = graphql(`
  mutation updateClusterEntry(
    $org: Uuid!, $id: Uuid!, $dispatchClusterId: Uuid!, $body: String, $startTime: Int, $endTime: Int, $dayMask: Int
  ) {
    updateClusterEntry(
      org: $org, id: $id, dispatchClusterId: $dispatchClusterId, body: $body, startTime: $startTime,
      endTime: $endTime, dayMask: $dayMask
    ) { id result }
  }
`);
const deleteClusterEntry = graphql(`
  mutation deleteClusterEntry($org: Uuid!, $id: Uuid!, $dispatchClusterId: Uuid!) {
    deleteClusterEntry(org: $org, id: $id, dispatchClusterId: $dispatchClusterId) { id result }
  }
`);

/** What a schedule makes, on which weekdays and when. Times are minutes after midnight. */
export type ClusterEntry = Partial<NonNullable<DispatchCluster["entries"]>[number]>;

export class ClusterEntryUserService extends UserDataService {
  static get Instance(): ClusterEntryUserService {
    return instanceOf(ClusterEntryUserService);
  }

  /** Answers with the stored entry. */
  async store(entry: ClusterEntry): Promise<ClusterEntry> {
    const { id, dispatchClusterId, body, startTime, endTime, dayMask } = entry;
    const values = { dispatchClusterId: dispatchClusterId!, body, startTime, endTime, dayMask };
    if (id) {
      await this.send(this.mutateNoRefetch({ id, ...values }, updateClusterEntry));
      return entry;
    }
    const { data } = await this.send(this.mutateNoRefetch(values, addClusterEntryToCluster));
    return { ...entry, id: data.addClusterEntryToCluster?.id };
  }

  async remove({ id, dispatchClusterId }: ClusterEntry): Promise<void> {
    const entry = { id: id!, dispatchClusterId: dispatchClusterId! };
    await this.send(this.mutateNoRefetch(entry, deleteClusterEntry));
  }

  private async send<Answer extends { data?: object | null }>(sent: Promise<Answer>): Promise<Answer> {
    const reply = await sent;
    if (!accepted(reply)) throw new Error(`Refused: ${JSON.stringify(reply.data)}`);
    return reply;
  }
}
