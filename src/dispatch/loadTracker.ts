import { EntityQuery } from "../core/server/EntityQuery";
import { Refusal } from "../core/server/Refusal";
import { personForgotten } from "../core/server/sessionEvents";
import { DeviceTable } from "../core/support/storage/DeviceTable";
import { Tracker } from "./trackers/Tracker";
import { TrackerService } from "./trackers/TrackerService";

/** Trackers as they were read last: an entry can be changed without a line, too. */
const kept = new DeviceTable<{ id: string; transport: object[] }>("trackers", true);
const written = new Map<string, object>();
personForgotten.listen(() => {
  written.clear();
  kept.clear();
});

/** The tracker with its schema, by its id or by a query text. */
export async function loadTracker(id: string, org = TrackerService.Instance.org): Promise<Tracker> {
  const key = `${org} ${id}`;
  try {
    const { Instance } = TrackerService;
    // An empty list says that there is no such tracker; nothing says nothing, and must not be remembered.
    const transport =
      (await Instance.item(id, { org })).data.trackers ??
      (await Instance.queryNoCache(Instance.itemQuery, { org, query: EntityQuery.item(id) })).data.trackers;
    if (!transport) throw new Error("It is unknown what the tracker asks for");
    if (written.get(key) !== transport) kept.put({ id: key, transport });
    written.set(key, transport);
    return Tracker.fromTransport(transport);
  } catch (failure) {
    const known = failure instanceof Refusal ? undefined : await kept.find(key);
    if (!known) throw failure;
    return Tracker.fromTransport(known.transport);
  }
}
