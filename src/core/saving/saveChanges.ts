import { isMissing } from "../support/isMissing";
import { Log } from "../support/Log";
import { realChanges, sameValue } from "../support/recordChanges";
import { merge, type Settle } from "./merge";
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
  const from = {
    ...draft.from,
    ...(compareSent(now, { ...draft, changes: sent }, place).hasArrived && sent),
  };

  const merged = await mergeAsking(
    (settle) => mergeFields(now, { changes, from }, place, settle),
    place.fields,
  );
  if (!merged) return undefined;
  if (merged.wasAsked) {
    // More can have changed while the question was open.
    const decided = { changes: merged.result, from: now as Fields };
    keep(decided);
    return saveChanges(decided, place, keep);
  }
  const record = { ...now, ...merged.result };
  // Without any changes a record is sent as it is: the server works things out anew.
  if (Object.keys(changes).length > 0 && isSame(now, record)) return now;
  keep({ changes, from, sent: changes });
  return store(now, record, place);
}

/** Writes what differs, until it can be read back: of two saves at the same moment, one takes back the other's parts. */
async function store<Stored extends object>(
  before: Stored,
  record: Stored,
  place: Place<Stored>,
  repeats = mostRepeats,
): Promise<Stored> {
  const from = before as Fields;
  const changes = realChanges(from, record as Fields);
  const failure = await place.write(changes as Partial<Stored>, record).then(
    () => undefined,
    (reason) => ({ reason }),
  );
  const now = await place.read().catch((reason) => {
    if (failure) throw failure.reason;
    Log.error(reason);
    return record;
  });
  if (!now) throw new RecordGone();
  const { whole, hasArrived } = compareSent(now, { changes, from }, place);
  // The answer may be all that got lost.
  if (failure && !hasArrived) throw failure.reason;
  const mended = { ...now, ...whole };
  return repeats === 0 || isSame(now, mended) ? now : store(now, mended, place, repeats - 1);
}

const isSame = (one: object, other: object) =>
  Object.keys(realChanges(one as Fields, other as Fields)).length === 0;

/** What the record should hold after changes were sent, and whether any of them reached it. */
function compareSent<Stored extends object>(now: Stored, { changes, from }: Draft, place: Place<Stored>) {
  const overtaken = new Set<string | undefined>();
  const whole = mergeFields(now, { changes, from }, place, (part) => {
    overtaken.add(part.path[0]);
    return part.theirs;
  });
  const hasArrived = Object.keys(realChanges(from, changes)).some(
    (field) => !overtaken.has(field) && sameValue(whole[field], (now as Fields)[field]),
  );
  return { whole, hasArrived };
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
