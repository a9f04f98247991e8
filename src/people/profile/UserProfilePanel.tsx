import { type CSSProperties, lazy, Suspense, useState } from "react";
import { Platform } from "../../core/support/Platform";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import { retriable } from "../../ui/components/retriable";
import UserProfileLoader from "../users/UserProfileLoader";
import type { UserRecord } from "../users/UserRecord";
import UserProfileHeader from "./UserProfileHeader";
import { useAttempts } from "./useAttempts";

const ProfileTabs = lazy(retriable(() => import("./ProfileTabs")));

export type UserProfilePanelProps = {
  id?: string | null;
  /** Gets the mobile number as a "tel:" address, when it is one. */
  onLoad?: (user: UserRecord, mobile?: string) => void;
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
  const [user, setUser] = useState<UserRecord>();
  const { attempt, hasFailed, fail, retry } = useAttempts();
  const [edits, setEdits] = useState(0);
  const show = async (loaded: UserRecord) => {
    setUser(loaded);
    if (!onLoad) return;
    // The number plans of all countries are large, and a profile without a number needs none.
    const number = loaded.mobile
      ? (await import("../../core/support/phoneNumbers")).asPhoneNumber(loaded.mobile)
      : undefined;
    onLoad(loaded, number ? number.getURI() : undefined);
  };
  return (
    <div className={className ?? (Platform.isMobile ? "px-1 profile-on-phone" : "px-3")} style={style}>
      <UserProfileLoader key={attempt} id={id} onLoad={show} onError={fail} />
      <UserProfileHeader userId={id} user={user} className="my-2" hash={edits} hasFailed={hasFailed} />
      {!user && (hasFailed ? <LoadFailed onRetry={retry} /> : <ListSkeleton rows={4} />)}
      <Suspense>
        <ProfileTabs id={id} user={user} margin={margin} onEdit={() => setEdits(edits + 1)} />
      </Suspense>
    </div>
  );
}
