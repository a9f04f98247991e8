import { say } from "../../locales/say";
import { isAnswered, Refusal } from "../server/Refusal";
import { signedOut } from "../server/sessionEvents";
import { Visit } from "../server/Visit";
import { sameValue } from "../support/documents/recordChanges";
import { TabMap } from "../support/storage/TabMap";
import { listLag, untilListed } from "../support/timing/lateLists";

type Ids = readonly (string | null | undefined)[];

export type Addition = {
  /** All that it consists of: the same again, after a reload that came before the answer, is the same addition. */
  what: unknown;
  /** Where it goes, if `alike` tells all that is there: what is sent there next can be the same, corrected. */
  place?: unknown;
  /**
   * The ids of what the server has that says the same: `isAsSent`. Without anything by which it is known from what others
   * add, nothing goes through here: theirs would be taken for it. Both ask services of the visit in which this began.
   */
  alike: () => Promise<Ids>;
  send: () => Promise<{ data?: unknown }>;
};

/** What was sent, and what looked like it before, until it is known what became of it. */
const unsettled = new TabMap<{ sent: string; before: Ids }>("additions", 60_000);
signedOut.listen(() => unsettled.clear());

/** Until when the server may not list what it has just added, by id. */
const unlisted = new Map<string, number>();

const firstPause = 1000;
const longestPause = 2000;

/**
 * Adds something once, though its answer gets lost: fails only when the server hasn't got it. While nobody can say,
 * it goes on asking, so that nobody changes what they sent and sends it a second time. Answers with its id, where the
 * server tells it.
 */
export async function addOnce(addition: Addition): Promise<string | undefined> {
  const id = await add(addition);
  if (id) unlisted.set(id, Date.now() + listLag);
  return id;
}

/**
 * Looks for a record in a list that may not have it yet. Whoever corrects what they have just added would otherwise add it
 * a second time, as if somebody had deleted it.
 */
export function findAdded<Found>(id: string, find: () => Promise<Found | undefined>) {
  const isNew = (unlisted.get(id) ?? 0) > Date.now();
  return isNew ? untilListed(find, Boolean) : find();
}

async function add({ what, place = what, alike, send }: Addition): Promise<string | undefined> {
  const visit = Visit.now();
  const key = JSON.stringify([visit.person, visit.org, place]);
  const sent = JSON.stringify(what);
  const tried = unsettled.get(key);
  const now = await alike().catch((failure) => {
    if (tried || !isAnswered(failure)) throw failure;
  });
  // Not everybody who may add something may look for it.
  if (!now) return newId(await send());
  const earlier = tried ?? { sent, before: now };
  const { before } = earlier;
  const arrived = added(before, now);
  unsettled.set(key, { sent, before });
  try {
    if (arrived.length > 0 && earlier.sent !== sent) throw new Refusal(addedBefore());
    if (arrived.length > 0) return onlyOne(arrived);
    return newId(await send());
  } catch (failure) {
    if (failure instanceof Refusal) throw failure;
    const found = await find(before, alike, visit);
    if (found.length === 0) throw failure;
    return onlyOne(found);
  } finally {
    unsettled.delete(key);
  }
}

/** What was added, once somebody can say. Nothing, too, where the server won't tell: that is no word about what was sent. */
async function find(before: Ids, alike: Addition["alike"], visit: Visit): Promise<Ids> {
  const end = Date.now() + listLag;
  for (let next = firstPause; ; next = Math.min(next * 2, longestPause)) {
    await new Promise((resolve) => setTimeout(resolve, next));
    visit.check();
    try {
      const found = added(before, await alike());
      if (found.length > 0 || Date.now() >= end) return found;
    } catch (failure) {
      if (failure instanceof Refusal) return [];
    }
  }
}

const trimmed = (value: unknown) => (typeof value === "string" ? value.trim() : value);

/** Whether a record holds all that was sent, however the server writes it. */
export const isAsSent = (record: object, sent: object): boolean =>
  Object.entries(sent).every(([field, value]) =>
    sameValue(trimmed((record as Record<string, unknown>)[field]), trimmed(value)),
  );

const addedBefore = () =>
  say(
    "saving.added-before",
    "What you sent before was added after all. Send this only if it is something new.",
  );

const added = (before: Ids, now: Ids) => now.filter((id) => !before.includes(id));

/** Others can have added the like at the same moment. */
const onlyOne = ([id, ...others]: Ids) => (others.length === 0 ? (id ?? undefined) : undefined);

/** The id of what was made, where the answer tells it. One without a record says nothing of what was sent. */
export function newId({ data }: { data?: unknown }): string | undefined {
  const [answer] = Object.values(data ?? {});
  const { id, result } = answer && typeof answer === "object" ? answer : { id: answer || null };
  if (id === null && result !== true) throw new Error("The answer has no record");
  return typeof id === "string" ? id : undefined;
}
