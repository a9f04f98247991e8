import { EntityQuery } from "../../core/server/EntityQuery";
import { isUuid } from "../../core/support/records/ids";
import { useLatest } from "../../core/support/state/useLatest";
import { loadTracker } from "../../dispatch/loadTracker";
import { TrackerService } from "../../dispatch/trackers/TrackerService";
import { useIsOwnPage } from "./useIsOwnPage";

/**
 * Whether a cell leads to a new entry of that tracker, by its id or handle. On somebody else's page only where the entry
 * itself asks whom it is for, as what a coach writes about a member does.
 */
export function useOffersEntry(tracker?: string): boolean {
  const isOwn = useIsOwnPage();
  const question = !isOwn && tracker && (isUuid(tracker) ? tracker : EntityQuery.handle(tracker));
  const { data } = useLatest(() => (question ? loadTracker(question) : undefined), [question]);
  const { userDirectory = "" } = TrackerService.options(data) ?? {};
  return isOwn || ["enabled", "dropdown"].includes(userDirectory);
}
