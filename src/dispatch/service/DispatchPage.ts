import type { DispatchDataReply } from "./dispatchReads";

/** The dispatches that a question selects, with the days that the server understood it to cover. */
export type DispatchPage = NonNullable<DispatchDataReply["dispatches"]>;
