/*
 * One entry of a dispatch's `comments`, with every field of the query optional.
 */
import type { DispatchEntry } from "./dispatchEntry";

export type DispatchComment = Partial<NonNullable<DispatchEntry["comments"]>[number]>;
