import type { FragmentDefinitionNode } from "graphql";
import { dispatchEntry } from "../record/dispatchEntry";
import type { DispatchPage } from "./DispatchPage";

const [fragment] = dispatchEntry.definitions as FragmentDefinitionNode[];
const emptyEntry = Object.fromEntries(
  fragment!.selectionSet.selections.map((field) => ["name" in field ? field.name.value : "", null]),
);

/** A page as the server sends it in tests: dispatches that have nothing but their ids. */
export function fakeDispatchPage(...ids: string[]): DispatchPage {
  return {
    pageInfo: { count: ids.length, endCursor: null, hasNextPage: false },
    startDate: "2024-03-10",
    endDate: "2024-03-16",
    latestDate: null,
    elapsedTime: 1,
    entries: ids.map((id) => ({ ...emptyEntry, id }) as never),
  };
}
