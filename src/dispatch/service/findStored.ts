import { dayjs, machineFormat } from "../../core/support/dates/dates";
import type { DispatchTransport } from "../record/Dispatch";
import { DispatchService } from "./DispatchService";
import { isNamedByBatch, ownName } from "./ownName";

/** The id of a new dispatch of which the answer got lost, whichever of its versions was stored. */
export async function findStored(versions: readonly DispatchTransport[]): Promise<string | undefined> {
  const latest = versions.at(-1)!;
  const days = versions.map(({ when }) => when).sort();
  // Whether a range's last day belongs to it, not all platforms agree on.
  const after = machineFormat(dayjs(days.at(-1)).add(1, "day"));
  const query = versions.every(isNamedByBatch)
    ? `given batch [${latest.batchId}], all security`
    : `current author, all security from ${days[0]} to ${after} desc created limit 100`;
  const { data } = await DispatchService.Instance.run(query, { org: latest.org as string });
  if (!data.dispatches) throw new Error("It is unknown whether the dispatch is stored");
  const names = versions.map(ownName);
  const stored = data.dispatches.entries?.find((entry) => names.includes(ownName(entry) ?? ""));
  return stored?.id ?? undefined;
}
