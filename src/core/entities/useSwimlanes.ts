import { SwimlaneService } from "./SwimlaneService";
import { useWatchedList } from "./useWatchedList";

/** The org's swimlanes. Only its admins may ask for all of them. */
export function useSwimlanes(isAdmin = true) {
  return useWatchedList(isAdmin && (() => SwimlaneService.Instance.list()), (data) => data.swimlanes);
}
