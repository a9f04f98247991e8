import { AppContext } from "../server/AppContext";

/** What people can leave unfinished. */
export type UnfinishedKind = "message" | "comment" | "dispatch" | "schedule" | "task" | "record";

/** Whose it is, in which org, and what. */
export const unfinishedKey = (kind: UnfinishedKind, id: string): string =>
  [AppContext.userId, AppContext.orgId, kind, id].join("/");
