import { Tracker } from "./trackers/Tracker";
import { TrackerService } from "./trackers/TrackerService";

/** The tracker with its schema, by its id or by a query text. */
export async function loadTracker(id: string, org?: string): Promise<Tracker> {
  const { data } = await TrackerService.Instance.item(id, { org });
  return Tracker.fromTransport(data?.trackers ?? []);
}
