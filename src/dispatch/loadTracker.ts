import { EntityQuery } from "../core/server/EntityQuery";
import { Refusal } from "../core/server/Refusal";
import { personForgotten } from "../core/server/sessionEvents";
import { DeviceTable } from "../core/support/storage/DeviceTable";
import { Tracker } from "./trackers/Tracker";
import { TrackerService } from "./trackers/TrackerService";

/** Trackers as they were read last: an entry can be changed without a line, too. */
const kept = new DeviceTable<{ id: string; transport: object[] }>("trackers", true);
/** As this page has read them. */
const known = new Map<string, { transport: object; readAt: number }>();
/** Pages stay open for days, while admins change who may read what: milliseconds. */
const longestHold = 10 * 60_000;
personForgotten.listen(() => {
  known.clear();
  kept.clear();
});

/** The tracker with its schema, by its id or by a query text. */
export async function loadTracker(id: string, org = TrackerService.Instance.org): Promise<Tracker> {
  const key = `${org} ${id}`;
  const ask = async (isNew: boolean) => {
    const { Instance } = TrackerService;
    const question = { org, query: EntityQuery.item(id) };
    const reply = isNew ? Instance.queryNoCache(Instance.itemQuery, question) : Instance.item(id, { org });
    return (await reply).data.trackers;
  };
  try {
    const before = known.get(key);
    const isHeld = !before || Date.now() - before.readAt < longestHold;
    // An empty list, or none, says that there is no such tracker.
    const transport = (isHeld && (await ask(false))) || (await ask(true)) || [];
    if (before?.transport !== transport) kept.put({ id: key, transport });
    known.set(key, { transport, readAt: before && isHeld ? before.readAt : Date.now() });
    return Tracker.fromTransport(transport);
  } catch (failure) {
    const last = failure instanceof Refusal ? undefined : await kept.find(key);
    if (!last) throw failure;
    return Tracker.fromTransport(last.transport);
  }
}
