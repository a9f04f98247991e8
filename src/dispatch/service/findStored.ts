import { allEntries } from "../../core/server/allEntries";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import type { DispatchTransport } from "../record/Dispatch";
import { DispatchService } from "./DispatchService";
import { isNamedByBatch, ownName } from "./ownName";

const pageSize = 100;

/** The id of a new dispatch of which the answer got lost, whichever of its versions was stored. */
export async function findStored(versions: readonly DispatchTransport[]): Promise<string | undefined> {
  const latest = versions.at(-1)!;
  const days = versions.map(({ when }) => when).sort();
  // Whether a range's last day belongs to it, not all platforms agree on.
  const end = machineFormat(dayjs(days.at(-1)).add(1, "day"));
  const query = versions.every(isNamedByBatch)
    ? `given batch [${latest.batchId}], all security from all time`
    : `current author, all security from ${days[0]} to ${end} desc created limit 100`;
  const entries = await allEntries(pageSize, async (after) => {
    const page = { org: latest.org as string, first: pageSize, after };
    const { data } = await DispatchService.Instance.run(query, page);
    return data.dispatches;
  });
  const names = versions.map(ownName);
  const stored = entries.find((entry) => names.includes(ownName(entry) ?? ""));
  return stored?.id ?? undefined;
}
