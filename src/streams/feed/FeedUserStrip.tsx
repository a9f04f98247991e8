import { AppContext } from "../../core/server/AppContext";
import { UserService } from "../../people/users/UserService";
import { usePeople } from "../../people/users/usePeople";
import UserAvatar from "../../ui/avatars/UserAvatar";

const mostFaces = 100;

/** The faces of the people whom a stream is about; a touch opens their profile. */
export default function FeedUserStrip({ query = "" }: { query?: string }) {
  const { data, error } = usePeople({ query, limit: mostFaces });
  const users = data?.filter(({ id }) => id !== AppContext.userId);
  // Its place is kept until it is known that it stays empty: the cards below must not move.
  if (!query || users?.length === 0 || (!users && error)) return null;
  return (
    <ul className="user-strip">
      {users?.map((user) => (
        <li key={user.id}>
          <UserAvatar id={user.id} size={64} profilePopup />
          <small dir="auto">{UserService.displayName(user)}</small>
        </li>
      ))}
    </ul>
  );
}
