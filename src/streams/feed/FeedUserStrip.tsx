import { LRUCache } from "lru-cache";
import { useLayoutEffect, useRef } from "react";
import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { UserService } from "../../people/users/UserService";
import { usePeople } from "../../people/users/usePeople";
import UserAvatar from "../../ui/avatars/UserAvatar";

const mostFaces = 100;

/** How far the faces were moved when somebody left them, by their place in the tab's history. */
const places = new LRUCache<string, number>({ max: 50 });
signedOut.listen(() => places.clear());

/**
 * The faces of the people whom a stream is about; a touch opens their profile. Who comes back from somebody's page goes
 * on at the same face.
 */
export default function FeedUserStrip({ query = "" }: { query?: string }) {
  const { data, error } = usePeople({ query, limit: mostFaces });
  const users = data?.filter(({ id }) => id !== AppContext.userId);
  const strip = useRef<HTMLUListElement>(null);
  const isFilled = Boolean(users?.length);
  useLayoutEffect(() => {
    const list = strip.current;
    if (!list || !isFilled) return;
    const key = `${window.history.state?.key} ${query}`;
    list.scrollLeft = places.get(key) ?? 0;
    return () => void places.set(key, list.scrollLeft);
  }, [isFilled, query]);
  // Its place is kept until it is known that it stays empty: the cards below must not move.
  if (!query || users?.length === 0 || (!users && error)) return null;
  return (
    <ul ref={strip} className="user-strip">
      {users?.map((user) => (
        <li key={user.id}>
          <UserAvatar id={user.id} size={64} profilePopup />
          <small dir="auto">{UserService.displayName(user)}</small>
        </li>
      ))}
    </ul>
  );
}
