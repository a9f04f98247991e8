import { useLayoutEffect, useRef } from "react";
import { AppContext } from "../../core/server/AppContext";
import { UserService } from "../../people/users/UserService";
import { usePeople } from "../../people/users/usePeople";
import UserAvatar from "../../ui/avatars/UserAvatar";
import { usePlaceHere } from "../../ui/layout/usePlaceHere";

const mostFaces = 100;

/**
 * The faces of the people whom a stream is about; a touch opens their profile. Who comes back from somebody's page goes
 * on at the same face.
 */
export default function FeedUserStrip({ query = "" }: { query?: string }) {
  const { data, error } = usePeople({ query, limit: mostFaces });
  const users = data?.filter(({ id }) => id !== AppContext.userId);
  const strip = useRef<HTMLUListElement>(null);
  const isFilled = Boolean(users?.length);
  const place = usePlaceHere<number>(`faces ${query}`);
  useLayoutEffect(() => {
    const list = strip.current;
    if (!list || !isFilled) return;
    list.scrollLeft = place.found ?? 0;
    // They are drawn anew with each list that stands below them, also while somebody stays.
    return () => place.keep(list.scrollLeft);
  }, [isFilled, place]);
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
