import { type DependencyList, useMemo, useState } from "react";
import type { AdminDataService } from "../server/AdminDataService";
import { type Latest, useLatest } from "../support/state/useLatest";
import { useRenewal } from "./useRenewal";

type Known<Entry> = Record<string, Partial<Entry> | "gone">;

export type ChangingList<Entry> = Latest<readonly Entry[]> & {
  /** Draws a record with new fields, or no more, ahead of the next answer. */
  show: (id: string, record: Partial<Entry> | "gone") => void;
};

/** Records as the server has them; they follow each change that is made through a service of their kind. */
export function useChangingList<Entry extends { id: string }>(
  service: AdminDataService,
  ask: () => Promise<readonly Entry[]>,
  deps: DependencyList,
): ChangingList<Entry> {
  const list = useLatest(ask, deps);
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
    show: (id, record) =>
      setAhead((now) => ({ of: stored, known: { ...(now.of === stored && now.known), [id]: record } })),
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
