import { acceptedOrThrow } from "../../core/server/accepted";
import { EntityQuery } from "../../core/server/EntityQuery";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const list = graphql(`
  query dispatchClusters($org: Uuid!) {
    dispatchClusters(org: $org) { name id status startDate updatedAt endDate }
  }
`);
const item = graphql(`
  query dispatchCluster($org: Uuid!, $query: String) {
    dispatchClusters(org: $org, query: $query) {
      name id status tz startDate endDate updatedAt createdAt entityId entityKind userName swimlaneName
      trackerId trackerName options
      entries { id dispatchClusterId body startTime endTime dayMask batch }
    }
  }
`);
const createDispatchCluster = graphql(`
  mutation createDispatchCluster($org: Uuid!, $status: String, $name: String) {
    createDispatchCluster(org: $org, status: $status, name: $name) { result id error }
  }
`);
const updateDispatchCluster = graphql(`
  mutation updateDispatchCluster(
    $org: Uuid!, $id: Uuid, $name: String, $status: String, $tz: String, $startDate: LocalDate,
    $endDate: LocalDate, $options: String, $trackerId: Uuid
  ) {
    updateDispatchCluster(
      org: $org, id: $id, name: $name, status: $status, tz: $tz, startDate: $startDate, endDate: $endDate,
      options: $options, trackerId: $trackerId
    ) { result id }
  }
`);
const deleteDispatchCluster = graphql(`
  mutation deleteDispatchCluster($org: Uuid!, $id: Uuid) {
    deleteDispatchCluster(org: $org, id: $id) { result }
  }
`);

export type ScheduleListEntry = NonNullable<ResultOf<typeof list>["dispatchClusters"]>[number];

/** A plan of recurring entries. */
export type DispatchCluster = NonNullable<ResultOf<typeof item>["dispatchClusters"]>[number];

/** The schedules that members keep for themselves. What the server refuses is a failure. */
export class DispatchClusterUserModel extends UserDataService {
  static get Instance(): DispatchClusterUserModel {
    return instanceOf(DispatchClusterUserModel);
  }

  async readAll(): Promise<ScheduleListEntry[]> {
    const { data } = await this.queryNoCache(list);
    return data.dispatchClusters ?? [];
  }

  async read(id: string): Promise<DispatchCluster> {
    const { data } = await this.queryNoCache(item, { query: EntityQuery.id(id) });
    const [schedule] = data.dispatchClusters ?? [];
    if (!schedule) throw new Error(`There is no schedule ${id}`);
    return schedule;
  }

  add(name: string): Promise<void> {
    return acceptedOrThrow(this.mutateNoRefetch({ status: "active", name }, createDispatchCluster));
  }

  save({ id, name, status, tz, startDate, endDate, options, trackerId }: DispatchCluster): Promise<void> {
    const changed = { id, name, status, tz, startDate, endDate, options, trackerId };
    return acceptedOrThrow(this.mutateNoRefetch(changed, updateDispatchCluster));
  }

  remove(id: string): Promise<void> {
    return acceptedOrThrow(this.mutateNoRefetch({ id }, deleteDispatchCluster));
  }
}
