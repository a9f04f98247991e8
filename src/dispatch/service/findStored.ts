import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { safeParse } from "../../core/support/documents/safeParse";
import type { DispatchTransport } from "../record/Dispatch";
import type { DispatchEntry } from "../record/dispatchEntry";
import { DispatchService } from "./DispatchService";
import { isOwnBatch } from "./newBatchId";

/** Clocks differ. An equal dispatch that is older than this was written on purpose. */
const tolerance = 120_000;

/** Of equal dispatches each is one of its own: what belongs to another is not looked for. */
const known = new Set<string>();
signedOut.listen(() => known.clear());

export const noteStored = (id?: string | null): void => void (id && known.add(id));

/** The id of a new dispatch of which the answer got lost, whichever of its versions was stored. */
export async function findStored(
  versions: readonly DispatchTransport[],
  writtenAt: number,
): Promise<string | undefined> {
  const { org, batchId, swimlaneId, userId, when } = versions.at(-1)!;
  const isNamed = !swimlaneId && isOwnBatch(batchId);
  const query = isNamed
    ? `given batch [${batchId}] all security`
    : `current author all security from ${when} desc created limit 100`;
  const { data } = await DispatchService.Instance.run(query, { org: org as string });
  if (!data.dispatches) throw new Error("It is unknown whether the dispatch is stored");
  const stored = data.dispatches.entries?.find((entry) =>
    isNamed
      ? entry.userId === userId
      : !known.has(entry.id ?? "") && versions.some((version) => isSame(entry, version, writtenAt)),
  );
  return stored?.id ?? undefined;
}

/** Swimlanes take no batch, and an inbox entry names several dispatches: here writer, time and content must tell. */
function isSame(entry: DispatchEntry, dispatch: DispatchTransport, writtenAt: number): boolean {
  const owner = dispatch.swimlaneId ? "swimlaneId" : "userId";
  const content = (of: DispatchTransport | DispatchEntry) =>
    JSON.stringify([of[owner], of.trackerId || null, of.body || null, safeParse(of.data) ?? null]);
  return (
    entry.authorId === AppContext.userId &&
    Date.parse(entry.createdAt ?? "") >= writtenAt - tolerance &&
    content(entry) === content(dispatch)
  );
}
