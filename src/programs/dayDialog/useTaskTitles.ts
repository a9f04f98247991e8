/*
 * Finds titles for tasks, and the tracker that a variant names by id or handle. A title in the
 * plan wins, then the played content is searched, then the variant and its tracker.
 */
import type { ProgramVariant, TaskContainer } from "../../core/programs/ProgramPlan";
import { SessionService } from "../../core/server/SessionService";
import { useLatest } from "../../core/support/state/useLatest";
import { loadContent } from "../content/loadContent";
import type { ProgramTask } from "../days/programTasks";

/** What tasks are called that have no title in their program's plan: as they are where they are played. */
export function useTaskTitles({ id, single, grouped }: TaskContainer) {
  // One item without a title is enough to load the content. If all have one, nothing is loaded.
  const isNeeded = [single, grouped].some((items) => items?.some((item) => item && !item.title));
  const { data: content, error } = useLatest(
    () => (id && isNeeded ? loadContent(id) : { tasks: [] }),
    [id, isNeeded],
  );
  return ({ item, variant }: ProgramTask): string | undefined => {
    // Until the content arrives or fails, an untitled task stays without a title, so that no
    // fallback shows briefly and is then replaced.
    if (item.title || !(content || error)) return item.title;
    const task = content?.tasks?.find((each) => each?.handle && each.handle === item.variant);
    return task?.title || task?.header || variant?.description || trackerName(variant);
  };
}

/** With which the task is written down. */
export const trackerOf = ({ tracker }: Partial<ProgramVariant> = {}) =>
  SessionService.Instance.getTrackerList().find(
    ({ id, handle }) => tracker && [id, handle].includes(tracker),
  );

function trackerName(variant?: ProgramVariant): string | undefined {
  const tracker = trackerOf(variant);
  return tracker?.displayName || tracker?.name || undefined;
}
