/*
 * Loads swimlanes as a side effect of being rendered and passes them to a callback, while it shows
 * nothing but its children. The whole list is fetched in any case; handles named in the query only
 * filter it afterwards.
 */
import type { ReactNode } from "react";
import { useHandOver } from "../../core/support/useHandOver";
import { type SwimlaneListEntry, SwimlaneListModel } from "./SwimlaneListModel";

export type SwimlaneLoaderProps = {
  /** "given swimlanes [a, b]" names handles; any other text means all. */
  query?: string | null;
  result: (list: SwimlaneListEntry[]) => void;
  /** A new value asks again. */
  digest?: unknown;
  ready?: boolean;
  children?: ReactNode;
};

/** Hands over the swimlanes that a query names. */
export default function SwimlaneLoader({ query, result, digest, ready, children }: SwimlaneLoaderProps) {
  // Without ready or a query the task yields undefined, and the check on list then keeps result
  // from being called.
  useHandOver(
    () => (ready && query ? loadSwimlanes(query) : undefined),
    [ready, query, digest],
    (list) => list && result(list),
    () => {},
  );
  return children;
}

async function loadSwimlanes(query: string): Promise<SwimlaneListEntry[]> {
  const { data } = await SwimlaneListModel.Instance.list();
  const all = (data.swimlanes ?? []).filter((swimlane) => swimlane !== null);
  const handles = givenHandles(query);
  return handles ? all.filter(({ handle }) => handles.includes(handle ?? "")) : all;
}

/**
 * "given swimlanes [a, b]" becomes "[a, b]", then "a, b", then the handles a and b. Undefined
 * stands for no filter.
 */
function givenHandles(query: string): string[] | undefined {
  if (!/given/i.test(query)) return undefined;
  return query
    .replace(/(given|swimlanes)\s*/gi, "")
    .trim()
    .replace(/^\[|\]$/g, "")
    .split(",")
    .map((handle) => handle.trim());
}
