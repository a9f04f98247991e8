import type { PageInfo } from "../../core/server/PageInfo";
import type { UserRecord } from "./UserRecord";

/** One page of a list of users. */
export type UserConnection = {
  pageInfo?: PageInfo | null;
  entries?: UserRecord[] | null;
  elapsedTime?: number | null;
};
