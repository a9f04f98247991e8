/*
 * One entry of a dispatch's `actions`, with every field optional, so locally built events need no
 * `id`.
 */
import type { DispatchEntry } from "./dispatchEntry";

export type DispatchActionEvent = Partial<NonNullable<DispatchEntry["actions"]>[number]>;
