import { type DependencyList, useMemo, useState } from "react";
import { longestLag } from "../saving/addOnce";
import type { AdminDataService } from "../server/AdminDataService";
import { type Latest, useLatest } from "../support/state/useLatest";
import { useRenewal } from "./useRenewal";

type Known<Entry> = Record<string, Partial<Entry> | "gone">;

export type ChangingList<Entry> = Latest<readonly Entry[]> & {
  /**
   * Draws a record with new fields, or no more, ahead of the next answer. A new one stays until the server lists it; one
   * that is gone stays away, too, although the server may list it a few seconds longer.
   */
  show: (id: string, record: Partial<Entry> | "gone") => void;
};

/** Records as the server has them; they follow each change that is made through a service of their kind. */
export function useChangingList<Entry extends { id: string }>(
  service: AdminDataService,
  ask: () => Promise<readonly Entry[]>,
  deps: DependencyList,
): ChangingList<Entry> {
  // biome-ignore lint/correctness/useExhaustiveDependencies: another question has other records
  const added = useMemo(() => new Map<string, { record: Partial<Entry>; until: number }>(), deps);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another question has other records
  const removed = useMemo(() => new Map<string, number>(), deps);
  const list = useLatest(async () => {
    // A long list can take its time.
    const askedAt = Date.now();
    const listed = (await ask()).filter(({ id }) => (removed.get(id) ?? 0) < askedAt);
    for (const { id } of listed) added.delete(id);
    const late = [...added].filter(([, { until }]) => until > askedAt);
    return withKnown(listed, Object.fromEntries(late.map(([id, { record }]) => [id, record])));
  }, deps);
  const { data: stored } = list;
  useRenewal(service, list.retry);
  const [ahead, setAhead] = useState<{ of?: readonly Entry[]; known: Known<Entry> }>({ known: {} });

  const data = useMemo(
    () => (stored && ahead.of === stored ? withKnown(stored, ahead.known) : stored),
    [stored, ahead],
  );
  return {
    ...list,
    data,
    show: (id, record) => {
      const isNew = added.has(id) || !stored?.some((entry) => entry.id === id);
      const until = Date.now() + longestLag;
      if (record === "gone") {
        added.delete(id);
        removed.set(id, until);
      } else if (isNew) added.set(id, { record: { ...added.get(id)?.record, ...record }, until });
      setAhead((now) => ({ of: stored, known: { ...(now.of === stored && now.known), [id]: record } }));
    },
  };
}

function withKnown<Entry extends { id: string }>(stored: readonly Entry[], known: Known<Entry>): Entry[] {
  const records = new Map(stored.map((entry) => [entry.id, entry]));
  for (const [id, record] of Object.entries(known)) {
    if (record === "gone") records.delete(id);
    else records.set(id, { ...records.get(id), ...record } as Entry);
  }
  return [...records.values()];
}
