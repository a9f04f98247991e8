import type { Dispatch } from "./Dispatch";

/** What several questions of a screen have selected stands there once. */
export const mergeDispatches = (lists: readonly (readonly Dispatch[])[]): Dispatch[] => [
  ...new Map(lists.flat().map((dispatch) => [dispatch.id, dispatch])).values(),
];
