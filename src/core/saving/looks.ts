import { signedOut } from "../server/sessionEvents";
import { Log } from "../support/Log";
import { only, realChanges, sameValue } from "../support/recordChanges";
import { type Fields, mergeFields } from "./mergeFields";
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
  const changes = realChanges(before, after);
  const touched = new Set<string | undefined>();
  const undone = mergeFields(
    now,
    { changes: only(before, Object.keys(changes)), from: after },
    place,
    (part) => {
      touched.add(part.path[0]);
      return part.theirs;
    },
  );
  const lost = Object.keys(undone).filter(
    (field) => !touched.has(field) && sameValue(undone[field], (now as Fields)[field]),
  );
  if (lost.length === 0) return;
  const whole = mergeFields(
    now,
    { changes: only(changes, lost), from: before },
    place,
    ({ theirs }) => theirs,
  );
  await place.write(whole as Partial<Stored>, { ...now, ...whole });
}

signedOut.listen(() => {
  for (const { timer } of planned.values()) window.clearTimeout(timer);
  planned.clear();
});
