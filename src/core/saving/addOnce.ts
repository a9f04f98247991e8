import { Refusal } from "../server/Refusal";
import { signedOut } from "../server/sessionEvents";

type Ids = readonly (string | null | undefined)[];

export type Addition = {
  /** All that it consists of: the same again, after an attempt of which nobody knows, is the same addition. */
  what: unknown;
  /** The ids of what the server has that looks like it. */
  alike: () => Promise<Ids>;
  send: () => Promise<{ data?: unknown }>;
};

/** What looked like an addition before an attempt, where nobody could find out what became of that. */
const unsettled = new Map<string, Ids>();
signedOut.listen(() => unsettled.clear());

/** How long a server may go on with a request whose connection broke. */
const settleTime = 1000;

/**
 * Adds something once, though its answer gets lost: looks at what the server has before a failure is told, and before it
 * is sent again. Answers with its id, where that can be known.
 */
export async function addOnce({ what, alike, send }: Addition): Promise<string | undefined> {
  const key = JSON.stringify(what);
  const now = await alike();
  const before = unsettled.get(key) ?? now;
  unsettled.delete(key);
  const arrived = added(before, now);
  if (arrived.length > 0) return onlyOne(arrived);
  try {
    // Some answers keep the id to themselves.
    return idIn(await send()) ?? onlyOne(added(before, await alike().catch(() => before)));
  } catch (failure) {
    if (failure instanceof Refusal) throw failure;
    await new Promise((resolve) => setTimeout(resolve, settleTime));
    const later = await alike().catch(() => undefined);
    if (!later) unsettled.set(key, before);
    const found = added(before, later ?? before);
    if (found.length === 0) throw failure;
    return onlyOne(found);
  }
}

const added = (before: Ids, now: Ids) => now.filter((id) => !before.includes(id));

/** Others can have added the like at the same moment. */
const onlyOne = ([id, ...others]: Ids) => (others.length === 0 ? (id ?? undefined) : undefined);

function idIn({ data }: { data?: unknown }): string | undefined {
  const [answer] = Object.values(data ?? {});
  const id = typeof answer === "object" ? answer?.id : answer;
  return typeof id === "string" ? id : undefined;
}
