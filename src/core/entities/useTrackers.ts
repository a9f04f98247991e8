import { TrackerAdminModel } from "./TrackerAdminModel";
import { useWatchedList } from "./useWatchedList";

/** The org's trackers. Only its admins may ask for all of them. */
export function useTrackers(isAdmin = true) {
  return useWatchedList(isAdmin && (() => TrackerAdminModel.Instance.list()), (data) => data.trackers);
}
