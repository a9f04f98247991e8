type Entry = { id?: string | null };
type Stamp = Entry & { updatedAt?: string | null };
type State = Stamp & { actions?: readonly Stamp[] | null; comments?: readonly Stamp[] | null };

/** Likes, answers and comments leave the dispatch's own time as it is. */
const stampOf = ({ updatedAt, actions, comments }: State) =>
  [
    updatedAt,
    ...[...(actions ?? []), ...(comments ?? [])].map((part) => `${part.id} ${part.updatedAt}`),
  ].join();

const idsOf = (entries: readonly Entry[]) => new Set(entries.map(({ id }) => id));

/** Pages can overlap when entries arrived in between, and name an entry twice. The first occurrence stays. */
export function appendPage<T extends Entry>(held: readonly T[], page: readonly T[]): T[] {
  const known = idsOf(held);
  return [...held, ...page.filter(({ id }) => !known.has(id) && known.add(id))];
}

/**
 * The list after its first page was read again: new entries stand before the others, what the page lacks within its
 * reach is gone, and all that was loaded further down stays. Nothing when the two don't meet.
 */
export function renewHead<T extends Entry>(held: readonly T[], head: readonly T[]): T[] | undefined {
  const fresh = idsOf(head);
  // Some entries have moved, others are gone: the page reaches as far as it has most of the list, and lacks least.
  let [reach, likeness, most] = [0, 0, 0];
  held.forEach(({ id }, index) => {
    likeness += fresh.has(id) ? 1 : -1;
    if (likeness > most) [reach, most] = [index + 1, likeness];
  });
  // What follows on the page's last entry isn't known unless that stands here, too.
  if (!idsOf(held.slice(0, reach)).has(head.at(-1)?.id)) return undefined;
  return [...head, ...held.slice(reach).filter(({ id }) => !fresh.has(id))];
}

/**
 * The ids of those that the server has no more, or has otherwise by now. Unless its list `isWhole`, what follows on the
 * last one that both have may stand further down there.
 */
export function compareStates(held: readonly State[], now: readonly State[], isWhole: boolean) {
  const stamps = new Map(now.map((state) => [state.id, stampOf(state)]));
  const reach = isWhole ? held.length : held.findLastIndex(({ id }) => stamps.has(id)) + 1;
  const isOlder = (state: State) => stamps.has(state.id) && stamps.get(state.id) !== stampOf(state);
  const idsIn = (list: readonly State[]) => list.flatMap(({ id }) => id ?? []);
  const known = idsOf(held);
  const isKnown = ({ id }: State) => known.has(id);
  const between = now.slice(Math.max(now.findIndex(isKnown), 0), now.findLastIndex(isKnown) + 1);
  return {
    gone: idsIn(held.slice(0, reach).filter(({ id }) => !stamps.has(id))),
    changed: idsIn(held.filter(isOlder)),
    /** Written, or given another day, since their page was read: those before the first one come with that. */
    missed: idsIn(between.filter((state) => !isKnown(state))),
  };
}

/** The list with those that it has missed, each behind the one that it follows on there. */
export function withMissed<T extends Entry>(
  held: readonly T[],
  missed: readonly T[],
  now: readonly Entry[],
): T[] {
  const known = idsOf(held);
  const following = new Map<Entry["id"], T[]>();
  let last: Entry["id"];
  for (const { id } of now) {
    const entry = missed.find((other) => other.id === id);
    if (known.has(id)) last = id;
    else if (entry) following.set(last, [...(following.get(last) ?? []), entry]);
  }
  return held.flatMap((entry) => [entry, ...(following.get(entry.id) ?? [])]);
}

/**
 * How many entries are new before the first one, and between that and the one that somebody reads, or all others. What
 * was sent changes its id.
 */
export function newEntries(before: readonly Entry[], after: readonly Entry[], read?: string) {
  const places = new Map(before.map(({ id }, index) => [id, index]));
  const isKnown = ({ id }: Entry) => places.has(id);
  const first = after.findIndex(isKnown);
  if (first < 0) return { above: 0, between: 0 };
  const place = after.findIndex(({ id }) => id === read);
  const end = place < 0 ? after.findLastIndex(isKnown) : place;
  const between = after.slice(first, end).filter((entry) => !isKnown(entry));
  return { above: Math.max(0, first - places.get(after[first]!.id)!), between: between.length };
}
