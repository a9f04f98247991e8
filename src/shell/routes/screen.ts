import { type FetchablePart, fetchable } from "../../ui/loading/fetchable";
import { retriable } from "../../ui/loading/retriable";

/** Gets what its address says as properties. */
export type Screen = FetchablePart;

export const screen = (load: Parameters<typeof fetchable>[0]): FetchablePart => fetchable(retriable(load));
