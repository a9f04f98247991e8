import { byName } from "../../core/server/byName";
import { TrackerService } from "../../dispatch/trackers/TrackerService";

/** The org's trackers by name, as members see them, too. */
export async function readTrackers() {
  const { data } = await TrackerService.Instance.list();
  return [...(data.trackers ?? [])].sort(byName);
}
