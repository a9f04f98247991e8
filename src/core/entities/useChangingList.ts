import { type DependencyList, useMemo, useState } from "react";
import type { AdminDataService } from "../server/AdminDataService";
import { sameValue } from "../support/documents/recordChanges";
import { type Latest, useLatest } from "../support/state/useLatest";
import { useStableCallback } from "../support/state/useStableCallback";
import { listLag } from "../support/timing/lateLists";
import { useRenewal } from "./useRenewal";

type Known<Entry> = Record<string, Partial<Entry> | "gone">;

/** What was shown ahead of a list that may be late. */
type Ahead<Entry> = {
  record: Partial<Entry>;
  /** How it stood in the list before. A server that lists it so doesn't know of the change yet. */
  former: readonly Entry[];
  isListed: boolean;
  until: number;
};

export type ChangingList<Entry> = Latest<readonly Entry[]> & {
  /**
   * Draws a record with new fields, or no more, ahead of the next answer. They stay until the server lists them; one that
   * is gone stays away, too, although the server may list it a few seconds longer.
   */
  show: (id: string, record: Partial<Entry> | "gone") => void;
};

/** Records as the server has them; they follow each change that is made through a service of their kind. */
export function useChangingList<Entry extends { id: string }>(
  service: AdminDataService,
  ask: () => Promise<readonly Entry[]>,
  deps: DependencyList,
): ChangingList<Entry> {
  const list = useListAhead(ask, deps);
  useRenewal(service, list);
  return list;
}

/** Records as the server has them, under what `show` draws. Whoever changes one has the list read again. */
export function useListAhead<Entry extends { id: string }>(
  ask: () => Promise<readonly Entry[]>,
  deps: DependencyList,
): ChangingList<Entry> {
  // biome-ignore lint/correctness/useExhaustiveDependencies: another question has other records
  const changed = useMemo(() => new Map<string, Ahead<Entry>>(), deps);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another question has other records
  const removed = useMemo(() => new Map<string, number>(), deps);
  const list = useLatest(async () => {
    // A long list can take its time.
    const askedAt = Date.now();
    const listed = (await ask()).filter(({ id }) => (removed.get(id) ?? 0) < askedAt);
    const rows = new Map(listed.map((row) => [row.id, row]));
    for (const [id, change] of changed) {
      const row = rows.get(id);
      const isLate = row ? change.former.some((former) => isSameRow(row, former)) : !change.isListed;
      if (!isLate || change.until <= askedAt) changed.delete(id);
      change.isListed ||= row !== undefined;
    }
    return withKnown(listed, Object.fromEntries([...changed].map(([id, { record }]) => [id, record])));
  }, deps);
  const { data: stored } = list;
  const [ahead, setAhead] = useState<{ of?: readonly Entry[]; known: Known<Entry> }>({ known: {} });

  const data = useMemo(
    () => (stored && ahead.of === stored ? withKnown(stored, ahead.known) : stored),
    [stored, ahead],
  );
  // Whoever shows what they saved asked for it a while ago: the list can be another one by now.
  const show = useStableCallback((id: string, record: Partial<Entry> | "gone") => {
    const until = Date.now() + listLag;
    if (record === "gone") {
      changed.delete(id);
      removed.set(id, until);
    } else {
      const row = data?.find((entry) => entry.id === id);
      const before = changed.get(id) ?? { record: {}, former: [], isListed: row !== undefined };
      const former = row ? [...before.former, row] : before.former;
      changed.set(id, { ...before, record: { ...before.record, ...record }, former, until });
    }
    setAhead((now) => ({ of: stored, known: { ...(now.of === stored && now.known), [id]: record } }));
  });
  return { ...list, data, show };
}

/** A list says less of a record than its own page. */
const isSameRow = (row: object, former: object): boolean =>
  Object.entries(row).every(([field, value]) => sameValue(value, former[field as keyof typeof former]));

function withKnown<Entry extends { id: string }>(stored: readonly Entry[], known: Known<Entry>): Entry[] {
  const records = new Map(stored.map((entry) => [entry.id, entry]));
  for (const [id, record] of Object.entries(known)) {
    if (record === "gone") records.delete(id);
    else records.set(id, { ...records.get(id), ...record } as Entry);
  }
  return [...records.values()];
}
