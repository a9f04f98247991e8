import { AdminDataService } from "../../core/server/AdminDataService";
import { instanceOf } from "../../core/server/instanceOf";
import {
  addClusterEntryToCluster,
  type ClusterEntry,
  deleteClusterEntry,
  updateClusterEntry,
} from "./clusterEntryMutations";

/** Entries of all schedules of the org, for its admins. */
export class ClusterEntryAdminService extends AdminDataService {
  override readonly path = "dispatchClusters";

  static get Instance(): ClusterEntryAdminService {
    return instanceOf(ClusterEntryAdminService);
  }

  createEntry(entry: ClusterEntry) {
    return this.mutateNoRefetch(entry, addClusterEntryToCluster);
  }

  updateEntry(entry: ClusterEntry) {
    return this.mutateNoRefetch(entry, updateClusterEntry);
  }

  deleteEntry(entry: ClusterEntry) {
    return this.mutateNoRefetch(entry, deleteClusterEntry);
  }
}
