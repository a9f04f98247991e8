import { isMissing } from "../support/isMissing";
import { Log } from "../support/Log";
import { realChanges, sameValue } from "../support/recordChanges";
import { wordsOf } from "../support/texts";
import { type ContestedPart, merge, type Settle } from "./merge";
import { mergeAsking, type ShownField } from "./mergeAsking";

/** Values by field. */
export type Fields = Readonly<Record<string, unknown>>;

/** What somebody changed of a record. */
export type Draft = {
  changes: Fields;
  /** What the changed fields held when they were changed. Where nobody knows, the change holds. */
  from: Fields;
  /** The changes as they were sent last, as long as nobody knows whether they arrived. */
  sent?: Fields;
};

/** Where a record is stored. */
export type Place<Stored extends object> = {
  /** The record as it is now; nothing when it is gone. */
  read: () => Promise<Stored | undefined>;
  /** Rejects what the server refuses. Where it takes whole records, `record` is one. */
  write: (changes: Partial<Stored>, record: Stored) => Promise<unknown>;
  /** Fields that say in another form what a second one says: whose version holds there, holds in both. */
  copies?: Readonly<Record<string, string>>;
  /** Brings fields into the form in which \`read\` answers them. */
  forEditing?: (fields: Fields) => Fields;
  /** How the question names and shows what two people changed. */
  fields?: readonly ShownField[];
};

/** Somebody else deleted what was changed. */
export class RecordGone extends Error {}

/** How often a save is repeated that others, at the same moment, wrote over. */
const mostRepeats = 3;

/**
 * Lays the changes over the record as it is by now, asks where somebody else changed the same part, and looks
 * afterwards whether all is there. Answers the stored record, or nothing when the person goes back to editing. `keep`
 * gets the draft whenever there is more to know about it: an answer, or that it was sent.
 */
export async function saveChanges<Stored extends object>(
  draft: Draft,
  place: Place<Stored>,
  keep: (draft: Draft) => void = () => {},
): Promise<Stored | undefined> {
  const now = await place.read();
  if (!now) throw new RecordGone();
  const { changes, sent = {} } = draft;
  const from = { ...draft.from, ...(hasArrived(now, { ...draft, changes: sent }, place) && sent) };
  return store(now, { changes, from }, place, keep);
}

/** Writes until all can be read back: of two saves at the same moment, the later one takes back the other's parts. */
async function store<Stored extends object>(
  now: Stored,
  { changes, from }: Draft,
  place: Place<Stored>,
  keep: (draft: Draft) => void,
  writes = 0,
): Promise<Stored | undefined> {
  const merged = await mergeAsking((settle) => {
    const decide = (part: ContestedPart) => (writes > 0 && isReworded(part) ? part.theirs : settle(part));
    return mergeFields(now, { changes, from }, place, decide);
  }, place.fields);
  if (!merged) return undefined;
  const next: Draft = { changes: merged.result, from: now as Fields };
  if (merged.wasAsked) {
    // More can have changed while the question was open.
    keep(next);
    return saveChanges(next, place, keep);
  }
  const news = realChanges(now as Fields, merged.result);
  // Sent without any changes, a record has the server work things out anew.
  const isUnchanged = Object.keys(news).length === 0 && (writes > 0 || Object.keys(changes).length > 0);
  if (isUnchanged || writes > mostRepeats) return now;

  if (writes === 0) keep({ changes, from, sent: changes });
  const record = { ...now, ...merged.result };
  const failure = await place.write(news as Partial<Stored>, record).then(
    () => undefined,
    (reason) => ({ reason }),
  );
  const stored = await place.read().catch((reason) => {
    if (failure) throw failure.reason;
    Log.error(reason);
    return record;
  });
  if (!stored) throw new RecordGone();
  // The answer may be all that got lost.
  if (failure && !hasArrived(stored, next, place)) throw failure.reason;
  return store(stored, next, place, keep, writes + 1);
}

/** Servers trim, clean and complete what they store. */
function isReworded({ path, mine, theirs }: ContestedPart): boolean {
  if (path.length > 1) return false;
  const [one, other] = [mine, theirs].map((value) =>
    wordsOf(String(value ?? ""))
      .toLowerCase()
      .replace(/[^\p{L}\p{N}]/gu, ""),
  ) as [string, string];
  return one.includes(other) || other.includes(one);
}

/** Whether any of the changes that were sent reached the record. Others may have changed it since. */
function hasArrived<Stored extends object>(
  now: Stored,
  { changes, from }: Draft,
  place: Place<Stored>,
): boolean {
  const overtaken = new Set<string | undefined>();
  const whole = mergeFields(now, { changes, from }, place, (part) => {
    overtaken.add(part.path[0]);
    return part.theirs;
  });
  return Object.keys(realChanges(from, changes)).some(
    (field) => !overtaken.has(field) && sameValue(whole[field], (now as Fields)[field]),
  );
}

/** The changed fields with the changes of both. */
function mergeFields<Stored extends object>(
  now: Stored,
  draft: Draft,
  { copies = {}, forEditing = (fields) => fields }: Place<Stored>,
  settle: Settle,
): Fields {
  const [changes, from] = [draft.changes, draft.from].map(forEditing) as [Fields, Fields];
  const theirs = now as Fields;
  const merged: Record<string, unknown> = {};
  for (const [field, mine] of Object.entries(changes)) {
    if (field in copies) continue;
    const start = field in from ? from[field] : theirs[field];
    const versions = { from: entered(start), mine: entered(mine), theirs: entered(theirs[field]) };
    const value = merge(versions, settle, [field]);
    merged[field] = sameValue(value, theirs[field]) ? theirs[field] : (value ?? null);
  }
  for (const [copy, text] of Object.entries(copies)) {
    if (!(copy in changes)) continue;
    const isMine =
      text in changes ? sameValue(merged[text], changes[text]) : sameValue(theirs[copy], from[copy]);
    merged[copy] = (isMine ? changes : theirs)[copy];
  }
  return merged;
}

/** Forms write an empty text where the server has nothing. */
const entered = (value: unknown) => (isMissing(value) ? undefined : value);
