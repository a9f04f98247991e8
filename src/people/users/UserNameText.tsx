import { type CSSProperties, useEffect, useState } from "react";
import { ProfileBatcher } from "./ProfileBatcher";
import { UserService } from "./UserService";

export type UserNameTextProps = {
  /** Goes before `id`. */
  uid?: string | null;
  id?: string | null;
  style?: CSSProperties;
  className?: string;
};

/** The display name of the user with this id. */
export default function UserNameText({ uid, id, style, className }: UserNameTextProps) {
  const userId = uid ?? id;
  const [named, setNamed] = useState<{ userId: string; name: string }>();

  useEffect(() => {
    if (!userId) return;
    let isCurrent = true;
    ProfileBatcher.Instance.requestProfile(userId).then(
      (profile) => isCurrent && setNamed({ userId, name: UserService.displayName(profile) }),
      () => console.error(`failed to load ::${userId}::`),
    );
    return () => {
      isCurrent = false;
    };
  }, [userId]);

  if (!userId) return null;
  return (
    <span dir="auto" style={style} className={className}>
      {named?.userId === userId ? named.name : "----"}
    </span>
  );
}
