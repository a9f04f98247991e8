import { type FetchablePart, fetchable } from "../../ui/components/fetchable";
import { retriable } from "../../ui/components/retriable";

/** Gets what its address says as properties. "later": this version of the client does not have the screen yet. */
export type Screen = FetchablePart | "later";

export const screen = (load: Parameters<typeof fetchable>[0]): FetchablePart => fetchable(retriable(load));
