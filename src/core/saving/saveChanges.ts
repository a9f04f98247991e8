import { isAnswered } from "../server/Refusal";
import type { Visit } from "../server/Visit";
import { only, realChanges, sameOrderedValue, sameValue } from "../support/documents/recordChanges";
import { wordsOf } from "../support/texts/texts";
import { looks } from "./looks";
import type { ContestedPart } from "./merge";
import { type ContestOptions, mergeAsking } from "./mergeAsking";
import { type Changes, type Fields, fieldsWith, mergeFields, type RecordShape } from "./mergeFields";

/** What somebody changed of a record. */
export type Draft = Changes & {
  /** The changes as they were sent last, as long as nobody knows whether they arrived. */
  sent?: Fields;
};

/** Where a record is stored. */
export type Place<Stored extends object> = RecordShape &
  ContestOptions & {
    /** The record as it is now; nothing when it is gone. */
    read: () => Promise<Stored | undefined>;
    /** Rejects what the server refuses. Where it takes whole records, `record` is one. */
    write: (changes: Partial<Stored>, record: Stored) => Promise<unknown>;
    /** In which `read` and `write` ask. */
    visit: Visit;
    /** The changes, with what belongs to them and wasn't known yet when they were made. */
    complete?: (draft: Changes) => Promise<Fields>;
    /** Names a place that is saved to again and again. */
    key?: string;
  };

/** Somebody else deleted what was changed. */
export class RecordGone extends Error {}

/** How often a save is repeated that others, at the same moment, wrote over. */
const mostRepeats = 8;

/** Milliseconds between two saves of a record that make a third one likely. */
const busyTime = 10_000;

/**
 * Lays the changes over the record as it is by now, asks where somebody else changed the same part, and looks
 * afterwards whether all is there. Answers the stored record, or nothing when the person goes back to editing. `keep`
 * gets the draft whenever there is more to know about it: an answer, or that it was sent.
 */
export async function saveChanges<Stored extends object>(
  given: Draft,
  place: Place<Stored>,
  keep: (draft: Draft) => void = () => {},
): Promise<Stored | undefined> {
  const draft = { ...given, changes: (await place.complete?.(given)) ?? given.changes };
  if (draft.changes !== given.changes) keep(draft);
  await looks.take(place);
  const begin = await place.read();
  if (!begin) throw new RecordGone();
  const { sent = {} } = draft;
  const arrived = fieldsWith(begin, { changes: sent, from: draft.from }, place);
  const from = { ...draft.from, ...only(sent, arrived) };

  let now = begin;
  let mine: Changes = { changes: draft.changes, from };
  for (let writes = 0; ; writes += 1) {
    const merged = await mergeAsking((settle) => {
      const decide = (part: ContestedPart) => (writes > 0 && isReworded(part) ? part.theirs : settle(part));
      return mergeFields(now, mine, place, decide);
    }, place);
    if (!merged) return undefined;
    mine = { changes: merged.result, from: now as Fields };
    if (merged.wasAsked) {
      // More can have changed while the question was open.
      keep(mine);
      return saveChanges(mine, place, keep);
    }
    // Some servers keep no order of names: a new one is sent once.
    const news = realChanges(mine.from, mine.changes, writes === 0 ? sameOrderedValue : sameStored);
    const isStored = Object.keys(news).length === 0;
    // Sent without any changes, a record has the server work things out anew.
    if (isStored && (writes > 0 || Object.keys(draft.changes).length > 0)) {
      if (writes > 0) looks.plan(begin, { ...now, ...mine.changes }, place);
      return now;
    }
    if (writes > mostRepeats) throw new Error(`Not kept by the server: ${Object.keys(news)}`);
    if (writes === 0) keep({ changes: draft.changes, from, sent: draft.changes });
    now = await write({ ...now, ...mine.changes }, mine, place, writes === 0 ? lateness : []);
  }
}

/** Servers trim the texts that they store: then one that only got a blank is as it was. */
const sameStored = (one: unknown, other: unknown): boolean => sameValue(trimmed(one), trimmed(other));

const trimmed = (value: unknown) => (typeof value === "string" ? value.trim() : value);

/**
 * Milliseconds between readings of a record that nobody has touched. A server may have what it took only a moment later:
 * told as failed or sent again meanwhile, a first entry could be there twice.
 */
const lateness = [400, 600, 1000, 1500, 1500];

/** Answers the record as it is afterwards. */
async function write<Stored extends object>(
  record: Stored,
  mine: Changes,
  place: Place<Stored>,
  pauses: readonly number[],
): Promise<Stored> {
  const changes = realChanges(mine.from, mine.changes, sameOrderedValue) as Partial<Stored>;
  const failure = await place.write(changes, record).then(
    () => undefined,
    (reason) => ({ reason }),
  );
  let stored = await readBack(mine.from, place).catch((reason) => {
    throw failure ? failure.reason : reason;
  });
  for (const ms of failure && isAnswered(failure.reason) ? [] : pauses) {
    if (!stored || !isAsBefore(stored, mine)) break;
    await pause(ms);
    stored = await place.read().catch(() => stored);
  }
  if (!stored) throw new RecordGone();
  // The answer may be all that got lost.
  if (failure && !hasArrived(stored, mine, place)) throw failure.reason;
  return stored;
}

/** Whoever saves at the same moment has read the record before, and writes it a moment after. */
async function readBack<Stored extends object>(before: Fields, place: Place<Stored>) {
  const read = () => place.read().catch(() => pause(1000).then(place.read));
  await pause(100);
  const stored = await read();
  const [former = 0, latest = 0] = [before, stored as Fields | undefined].map((record) =>
    Date.parse(`${record?.updatedAt}`),
  );
  const isBusy = former < latest && latest < former + busyTime;
  if (!isBusy) return stored;
  // Two who repeat their saves in step would write over one another again and again.
  await pause(200 + Math.random() * 800);
  return read();
}

/** Whoever else writes at the same moment leaves a trace, were it the record's time only. */
const isAsBefore = (stored: object, { changes, from }: Changes) =>
  Object.keys(realChanges(from, stored as Fields)).length === 0 &&
  Object.keys(realChanges(stored as Fields, changes, sameStored)).length > 0;

const pause = (ms: number) => new Promise((goOn) => setTimeout(goOn, ms));

/** Servers trim, clean and complete the texts that they store. */
function isReworded({ path, mine, theirs }: ContestedPart): boolean {
  if (path.length > 1 || typeof mine !== "string" || typeof theirs !== "string") return false;
  const [one, other] = [mine, theirs].map(lettersOf) as [string, string];
  return one.includes(other) || other.includes(one);
}

/** All of a text that has none, such as a picture or a smiley. */
const lettersOf = (text: string) =>
  wordsOf(text)
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]/gu, "") || text.trim();

/** Whether any of the changes that were sent reached the record. Others may have changed it since. */
const hasArrived = (now: object, sent: Changes, shape: RecordShape) =>
  fieldsWith(now, sent, shape).length > 0;
