import { type FetchablePart, fetchable } from "../../ui/components/fetchable";
import { retriable } from "../../ui/components/retriable";

/** Gets what its address says as properties. */
export type Screen = FetchablePart;

export const screen = (load: Parameters<typeof fetchable>[0]): FetchablePart => fetchable(retriable(load));
