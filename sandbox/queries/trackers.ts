/*
 * Turns the words of a query that name trackers into a test of dispatches. One function takes the
 * tracker words and compares tracker ids; the exported one wraps that test and also asks for a
 * person or a swimlane when the text goes on to say so. Text that names no trackers gives
 * undefined.
 */
import type { Dispatch, Org } from "../records";
import { findRecords } from "./people";
import type { QueryText } from "./QueryText";
import type { Test } from "./tests";

type TrackerChoice = {
  test: Test<Dispatch>;
  /** Only what stands with people, or in swimlanes. */
  place: "user" | "swimlane" | undefined;
};

function readChoice(text: QueryText, { records: { trackers } }: Org): Test<Dispatch> | undefined {
  if (text.take("all tracker")) return () => true;
  if (text.take("no tracker")) return ({ trackerId }) => trackerId === null;
  const choice = text.takeOneOf(
    "given tracker-group",
    "given tracker",
    "except tracker-group",
    "except tracker",
  );
  if (!choice) return undefined;
  const items = text.list();
  const ids = choice.endsWith("group")
    ? new Set(trackers.filter(({ handleGroup }) => items.includes(handleGroup ?? "")).map(({ id }) => id))
    : findRecords(trackers, items);
  const isWanted = choice.startsWith("given");
  // A dispatch without a tracker is looked up as "". Unless that is among the ids, "given" turns
  // it down and "except" lets it through.
  return ({ trackerId }) => ids.has(trackerId ?? "") === isWanted;
}

/** The trackers that a text names next, if it does. */
export function readTrackers(text: QueryText, org: Org): TrackerChoice | undefined {
  const test = readChoice(text, org);
  if (!test) return undefined;
  if (text.take("on user")) return { place: "user", test: (row) => row.userId !== null && test(row) };
  if (text.take("on swimlane")) {
    return { place: "swimlane", test: (row) => row.swimlaneId !== null && test(row) };
  }
  return { place: undefined, test };
}
