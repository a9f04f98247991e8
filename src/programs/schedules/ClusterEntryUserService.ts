/*
 * Stores, changes and deletes single schedule entries by passing the entry with the matching
 * mutation to the inherited mutateNoRefetch. The methods touch no list on screen; ScheduleEditor
 * merges a stored or deleted entry into its own state.
 */
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import {
  addClusterEntryToCluster,
  type ClusterEntry,
  deleteClusterEntry,
  updateClusterEntry,
} from "./clusterEntryMutations";

/** Entries of the schedules that members keep for themselves. */
export class ClusterEntryUserService extends UserDataService {
  static get Instance(): ClusterEntryUserService {
    return instanceOf(ClusterEntryUserService);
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
