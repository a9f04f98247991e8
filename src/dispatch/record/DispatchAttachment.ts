/*
 * One entry of a dispatch's `attachments`; `NonNullable` lets the nullable list be indexed.
 */
import type { DispatchEntry } from "./dispatchEntry";

export type DispatchAttachment = Partial<NonNullable<DispatchEntry["attachments"]>[number]>;
