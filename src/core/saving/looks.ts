import { signedOut } from "../server/sessionEvents";
import type { Visit } from "../server/Visit";
import { only, realChanges } from "../support/documents/recordChanges";
import { Log } from "../support/Log";
import { TabMap } from "../support/storage/TabMap";
import { type Fields, fieldsWith, mergeFields } from "./mergeFields";
import type { Place } from "./saveChanges";

/** Longer than a slow line takes from reading a record to writing it. */
const patience = 3000;

/** What a save made of a record. */
type Look = { before: Fields; after: Fields; savedAt: number };

/** By place. Somebody who comes back to their tab later finds what others have decided since. */
const planned = new TabMap<Look>("looks", 30_000);
const waiting = new Map<string, { timer: number; look: () => Promise<void> }>();

function keyOf({ key, visit }: { key?: string; visit: Visit }): string {
  return [visit.person, visit.org, key].join("/");
}

/**
 * Second looks at what was saved. Somebody whose line is slow can have read a record before a save and written it whole
 * after it: then everything is back as it was before.
 */
export const looks = {
  plan<Stored extends object>(before: Stored, after: Stored, place: Place<Stored>): void {
    if (!place.key) return;
    planned.set(keyOf(place), { before: before as Fields, after: after as Fields, savedAt: Date.now() });
    wait(place);
  },

  /** Goes on with a look that a reload broke off. `onRestored` hears when it has written something. */
  resume<Stored extends object>(place: Place<Stored>, onRestored: () => unknown): void {
    const key = keyOf(place);
    if (!planned.has(key) || waiting.has(key)) return;
    const write: typeof place.write = (...changed) => place.write(...changed).then(onRestored);
    wait({ ...place, write });
  },

  /** Looks now, where a look is still to come. */
  async take<Stored extends object>(place: Place<Stored>): Promise<void> {
    looks.resume(place, () => {});
    await waiting.get(keyOf(place))?.look();
  },
};

function wait<Stored extends object>(place: Place<Stored>): void {
  const key = keyOf(place);
  const look = async () => {
    window.clearTimeout(waiting.get(key)?.timer);
    waiting.delete(key);
    const next = planned.get(key);
    if (next) await restore(next, place).catch(Log.error);
    if (planned.get(key) === next) planned.delete(key);
  };
  window.clearTimeout(waiting.get(key)?.timer);
  waiting.set(key, { look, timer: window.setTimeout(look, patience) });
}

/** Writes the fields again from which a save has vanished altogether. What somebody changed since stays theirs. */
async function restore<Stored extends object>({ before, after, savedAt }: Look, place: Place<Stored>) {
  const now = await place.read();
  // Whoever writes later has seen the save, and means what they write.
  if (!now || timeBetween(after, now, savedAt) > patience) return;
  const changed = Object.keys(realChanges(before, after));
  const lost = fieldsWith(now, { changes: only(before, changed), from: after }, place);
  if (lost.length === 0) return;
  const mine = { changes: only(after, lost), from: before };
  const whole = mergeFields(now, mine, place, ({ theirs }) => theirs);
  await place.write(whole as Partial<Stored>, { ...now, ...whole });
}

/** How long after a save the record was changed last: as the server says, or else at most. */
function timeBetween(saved: Fields, now: object, savedAt: number): number {
  const [then, latest] = [saved, now as Fields].map(({ updatedAt }) => Date.parse(`${updatedAt}`)) as [
    number,
    number,
  ];
  // The look itself comes a little later than planned.
  return Number.isNaN(latest - then) ? Date.now() - savedAt - patience : latest - then;
}

signedOut.listen(() => {
  for (const { timer } of waiting.values()) window.clearTimeout(timer);
  waiting.clear();
  planned.clear();
});
