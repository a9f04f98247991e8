import type { SyntheticEvent } from "react";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import UserAvatar from "../../ui/avatars/UserAvatar";
import Icon from "../../ui/icons/Icon";

type DispatchProfileImageProps = {
  dispatch: Dispatch;
  onProfile?: (event?: SyntheticEvent) => void;
  /** For the icon of a swimlane. */
  onIcon?: (event?: SyntheticEvent) => void;
};

/** The face of the person whom a dispatch is about, or the icon of its swimlane. */
export default function DispatchProfileImage({ dispatch, onProfile, onIcon }: DispatchProfileImageProps) {
  const { userId, swimlaneIcon, displayName } = dispatch;
  return (
    <div className="dispatch-image">
      {userId ? (
        <UserAvatar id={userId} size={38} onClick={onProfile && (() => onProfile())} />
      ) : (
        <Icon
          icon={swimlaneIcon}
          style={Icon.defaultHeight}
          onClick={onIcon}
          label={displayName ?? undefined}
        />
      )}
    </div>
  );
}
