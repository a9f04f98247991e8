import { type ReactNode, useState } from "react";
import { EventBus } from "../../core/support/EventBus";
import { useBusEvent } from "../../core/support/useBusEvent";
import { useHandOver } from "../../core/support/useHandOver";
import { AdminUserService } from "./AdminUserService";
import type { UserConnection } from "./UserConnection";
import { UserService } from "./UserService";

type UserQueryLoaderProps = {
  query?: string | null;
  /** A change of query or digest counts only while this is true. */
  ready?: boolean;
  /** A new value asks again. */
  digest?: unknown;
  /** Reads what only admins may see. */
  admin?: boolean;
  limit?: number;
  /** Called just before each question. */
  dirty?: () => void;
  result?: (connection?: UserConnection) => void;
  error?: (failure: unknown) => void;
  children?: ReactNode;
};

const defaultLimit = 100;

/** Hands over the users whom a query text selects, and again whenever user lists have to reload. */
export default function UserQueryLoader(props: UserQueryLoaderProps) {
  const { query, ready, digest, admin, limit = defaultLimit, children } = props;
  const [taken, setTaken] = useState({ query, digest });
  const [refreshes, setRefreshes] = useState(0);

  if (ready && query && (taken.query !== query || !Object.is(taken.digest, digest))) {
    setTaken({ query, digest });
  }

  useBusEvent(EventBus.SystemUserListRefresh, () => setRefreshes((count) => count + 1));

  useHandOver(
    () => {
      if (!taken.query) return undefined;
      props.dirty?.();
      return readUsers(taken.query, limit, admin);
    },
    // Only a taken change or a refresh asks again.
    [taken, refreshes],
    props.result,
    props.error,
  );

  return children;
}

/** One page of users, always from the server. */
export async function readUsers(
  query: string,
  first: number,
  admin = false,
  after?: string,
): Promise<UserConnection | undefined> {
  const { data } = admin
    ? await AdminUserService.Instance.userQuery(query, first, after)
    : await UserService.Instance.list({ query, first, after }, { fetchPolicy: "no-cache" });
  return (data?.users ?? undefined) as UserConnection | undefined;
}
