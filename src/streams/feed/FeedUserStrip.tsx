import { useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import UserQueryLoader from "../../people/users/UserQueryLoader";
import type { UserRecord } from "../../people/users/UserRecord";
import { UserService } from "../../people/users/UserService";
import UserAvatar from "../../ui/components/UserAvatar";

/** The faces of the people whom a stream is about; a touch opens their profile. */
export default function FeedUserStrip({ query }: { query?: string }) {
  const [found, setFound] = useState<{ query: string; users: UserRecord[] }>();
  if (!query) return null;
  const users = found?.query === query ? found.users.filter(({ id }) => id !== AppContext.userId) : undefined;
  return (
    <>
      <UserQueryLoader
        ready
        query={query}
        result={(connection) => setFound({ query, users: (connection?.entries ?? []) as UserRecord[] })}
        error={() => setFound((before) => (before?.query === query ? before : { query, users: [] }))}
      />
      {/* Its place is kept until it is known that it stays empty: the cards below must not move. */}
      {users?.length !== 0 && (
        <ul className="user-strip">
          {users?.map((user) => (
            <li key={user.id}>
              <UserAvatar id={user.id} size={64} profilePopup />
              <small dir="auto">{UserService.displayName(user)}</small>
            </li>
          ))}
        </ul>
      )}
    </>
  );
}
