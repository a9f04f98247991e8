import { useContext } from "react";
import { EntityQuery } from "../../core/server/EntityQuery";
import { useAppContext } from "../../core/server/useSession";
import { isUuid } from "../../core/support/records/ids";
import { useLatest } from "../../core/support/state/useLatest";
import { loadTracker } from "../../dispatch/loadTracker";
import { TrackerService } from "../../dispatch/trackers/TrackerService";
import { CellFrame } from "./CellFrame";

/**
 * Whether a cell that tells what somebody has done offers to write it. What one writes is one's own, on every page: so
 * on somebody else's only where an entry of the tracker, by its id or handle, asks whom it is for, as what a coach writes
 * about a member does. Without a tracker, what is logged at once is meant.
 */
export function useOffersEntry(tracker?: string): boolean {
  const { userId } = useAppContext();
  const { context = userId } = useContext(CellFrame);
  const isOwn = context === userId;
  const question = !isOwn && tracker && (isUuid(tracker) ? tracker : EntityQuery.handle(tracker));
  const { data } = useLatest(() => (question ? loadTracker(question) : undefined), [question]);
  const { userDirectory = "" } = TrackerService.options(data) ?? {};
  return isOwn || ["enabled", "dropdown"].includes(userDirectory);
}
