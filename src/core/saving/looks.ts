import { signedOut } from "../server/sessionEvents";
import { Log } from "../support/Log";
import { only, realChanges } from "../support/recordChanges";
import { type Fields, fieldsWith, mergeFields } from "./mergeFields";
import type { Place } from "./saveChanges";

/** Longer than a slow line takes from reading a record to writing it. */
const patience = 3000;

/** By the keys of their places. */
const planned = new Map<string, { timer: number; look: () => Promise<void> }>();

/**
 * Second looks at what was saved. Somebody whose line is slow can have read a record before a save and written it whole
 * after it: then everything is back as it was before.
 */
export const looks = {
  plan<Stored extends object>(before: Stored, after: Stored, place: Place<Stored>): void {
    const { key } = place;
    if (!key) return;
    const look = () => restore(before as Fields, after as Fields, place).catch(Log.error);
    planned.set(key, { look, timer: window.setTimeout(() => looks.take(key), patience) });
  },

  /** Looks now, where a look is still to come. */
  async take(key = ""): Promise<void> {
    const next = planned.get(key);
    window.clearTimeout(next?.timer);
    planned.delete(key);
    await next?.look();
  },
};

/** Writes the fields again from which a save has vanished altogether. What somebody changed since stays theirs. */
async function restore<Stored extends object>(before: Fields, after: Fields, place: Place<Stored>) {
  const now = await place.read();
  if (!now) return;
  const changed = Object.keys(realChanges(before, after));
  const lost = fieldsWith(now, { changes: only(before, changed), from: after }, place);
  if (lost.length === 0) return;
  const mine = { changes: only(after, lost), from: before };
  const whole = mergeFields(now, mine, place, ({ theirs }) => theirs);
  await place.write(whole as Partial<Stored>, { ...now, ...whole });
}

signedOut.listen(() => {
  for (const { timer } of planned.values()) window.clearTimeout(timer);
  planned.clear();
});
