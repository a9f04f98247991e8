import type { CSSProperties } from "react";
import { useLatest } from "../../core/support/state/useLatest";
import { ProfileBatcher } from "./ProfileBatcher";
import { UserService } from "./UserService";

type UserNameTextProps = {
  /** Goes before `id`. */
  uid?: string | null;
  id?: string | null;
  style?: CSSProperties;
  className?: string;
};

/** The display name of the user with this id. */
export default function UserNameText({ uid, id, style, className }: UserNameTextProps) {
  const userId = uid ?? id;
  const { data: name } = useLatest(() => (userId ? readName(userId) : undefined), [userId], {
    // A screen reader reads a chat's heading as soon as the chat opens.
    earlier: () => heldName(userId),
  });

  if (!userId) return null;
  return (
    <span dir="auto" style={style} className={className}>
      {name ?? "----"}
    </span>
  );
}

function heldName(userId?: string | null) {
  const profile = userId ? ProfileBatcher.Instance.getIfLocal(userId) : undefined;
  return profile && { data: UserService.displayName(profile), isComplete: true };
}

async function readName(userId: string): Promise<string | undefined> {
  try {
    return UserService.displayName(await ProfileBatcher.Instance.requestProfile(userId));
  } catch {
    console.error(`failed to load ::${userId}::`);
  }
}
