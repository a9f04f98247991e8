import { dayjs } from "../../core/support/dates/dates";
import { hashCode, searchable } from "../../core/support/texts/texts";

type Named = { id: string; name?: string | null; handle?: unknown };

/** "Week 1 Group!" has the handle "week-1-group-". What other scripts say has no letters for it, and gets a number. */
export function handleOf(name: string): string {
  const plain = searchable(name);
  const handle = plain.replace(/[^a-z0-9_-]+/g, "-");
  const isForeign = /[^\P{L}a-z]/u.test(plain);
  return isForeign ? [...handle.split("-").filter(Boolean), hashCode(plain)].join("-") : handle;
}

const trimmed = (name?: string | null) => handleOf(name ?? "").replace(/^-+|-+$/g, "");

/** Older ones have gone without a handle so far. */
export const isJustMade = ({ createdAt }: Record<string, unknown>): boolean =>
  dayjs().diff(dayjs(createdAt as string), "day") < 1;

/** The handle of a record that got a name and no handle: by its name, and by its id where that is taken. */
export function newHandle({ id, name }: Named, all: readonly Named[]): string {
  const handle = trimmed(name);
  // Not every list has the handles.
  const isTaken = all.some((other) => other.id !== id && handle === (other.handle ?? trimmed(other.name)));
  return isTaken || !handle ? [handle, id.slice(0, 8)].filter(Boolean).join("-") : handle;
}
