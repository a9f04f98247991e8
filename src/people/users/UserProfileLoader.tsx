import type { ReactNode } from "react";
import { useLatest } from "../../core/support/useLatest";
import { loadUser } from "./loadUser";
import type { UserRecord } from "./UserRecord";

type UserProfileLoaderProps = { id?: string | null; children: (user?: UserRecord) => ReactNode };

/** Draws something about one user, at first without knowing them. */
export default function UserProfileLoader({ id, children }: UserProfileLoaderProps) {
  const { data } = useLatest(() => (id ? loadUser(id) : undefined), [id]);
  return children(data);
}
