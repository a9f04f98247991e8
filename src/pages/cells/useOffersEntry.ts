import { EntityQuery } from "../../core/server/EntityQuery";
import { isUuid } from "../../core/support/records/ids";
import { useLoadedTracker } from "../../dispatch/form/useLoadedTracker";
import { TrackerService } from "../../dispatch/trackers/TrackerService";
import { useIsOwnPage } from "./useIsOwnPage";

/**
 * Whether a cell leads to a new entry of that tracker, by its id or handle. On somebody else's page only where the entry
 * itself asks whom it is for, as what a coach writes about a member does.
 */
export function useOffersEntry(tracker?: string): boolean {
  const isOwn = useIsOwnPage();
  const question = tracker && (isUuid(tracker) ? tracker : EntityQuery.handle(tracker));
  const loaded = useLoadedTracker(isOwn ? undefined : question);
  const { userDirectory = "" } = TrackerService.options(loaded.tracker) ?? {};
  return isOwn || ["enabled", "dropdown"].includes(userDirectory);
}
