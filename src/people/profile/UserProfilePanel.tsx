import { type CSSProperties, lazy, Suspense, useEffect, useState } from "react";
import { Platform } from "../../core/support/platform/Platform";
import { useLatest } from "../../core/support/state/useLatest";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import { retriable } from "../../ui/loading/retriable";
import { loadUser } from "../users/loadUser";
import type { UserRecord } from "../users/UserRecord";
import UserProfileHeader from "./UserProfileHeader";

const ProfileTabs = lazy(retriable(() => import("./ProfileTabs")));

type UserProfilePanelProps = {
  id?: string | null;
  onLoad?: (user: UserRecord) => void;
  className?: string;
  style?: CSSProperties;
  margin?: number;
};

/** One user: the header, and below it the tabs that the org configured. */
export default function UserProfilePanel(props: UserProfilePanelProps) {
  if (!props.id) return <LoadingSpinner sending circle />;
  // Nothing of one person may stand under another's id.
  return <Panel key={props.id} {...props} id={props.id} />;
}

function Panel({ id, onLoad, className, style, margin }: UserProfilePanelProps & { id: string }) {
  const { data: user, error, retry } = useLatest<UserRecord>((showKnown) => loadUser(id, showKnown), [id]);
  const [edits, setEdits] = useState(0);
  const tell = useStableCallback((loaded: UserRecord) => onLoad?.(loaded));
  useEffect(() => {
    if (user) tell(user);
  }, [user, tell]);
  const hasFailed = Boolean(error) && !user;
  return (
    <div className={className ?? (Platform.isMobile ? "px-1 profile-on-phone" : "px-3")} style={style}>
      <UserProfileHeader userId={id} user={user} className="my-2" hash={edits} hasFailed={hasFailed} />
      {!user && (hasFailed ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton rows={4} />)}
      <Suspense>
        <ProfileTabs id={id} user={user} margin={margin} onEdit={() => setEdits(edits + 1)} />
      </Suspense>
    </div>
  );
}
