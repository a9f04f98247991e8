import { type CSSProperties, type KeyboardEvent, type MouseEvent, useState } from "react";
import { useIntl } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { Platform } from "../../core/support/platform/Platform";
import { useLatest } from "../../core/support/state/useLatest";
import { userHue } from "../../ui/avatars/UserAvatar";
import { pressable } from "../../ui/buttons/pressable";
import { classNames } from "../../ui/layout/classNames";
import LightBox from "../../ui/media/LightBox";
import { ProfileBatcher } from "../users/ProfileBatcher";
import { ProfilePictureCache } from "../users/ProfilePictureCache";
import { UserService } from "../users/UserService";

type ProfileImageAvatarProps = {
  id: string;
  size?: number;
  className?: string;
  style?: CSSProperties;
  /** Takes the place of the large view. */
  onClick?: (event: MouseEvent<HTMLElement> | KeyboardEvent<HTMLElement>) => void;
  /** A new value loads the picture again. */
  hash?: unknown;
};

/** A user's picture in large. */
export default function ProfileImageAvatar(props: ProfileImageAvatarProps) {
  return <Avatar key={props.id} {...props} />;
}

function Avatar({ id, size = 0, className, style, onClick, hash }: ProfileImageAvatarProps) {
  const { picture, initial, isComplete } = useLargePicture(id, hash);
  const [isEnlarged, setEnlarged] = useState(false);
  const { formatMessage } = useIntl();

  const enlarge = () => {
    if (Platform.isIOS && Platform.isNative) NativeBridge.displayPhoto(picture!);
    else setEnlarged(true);
  };
  const press = onClick ?? (picture ? enlarge : undefined);
  const box = { width: size, height: size, ...style };
  const face = { ...box, flex: undefined, fontSize: 0.6 * size };
  return (
    <div className={classNames(press && "pointer", "rounded-circle", className)} style={box}>
      <div
        className="rounded-circle"
        style={{ width: size, height: size }}
        {...(press && {
          ...pressable(press),
          "aria-label": onClick
            ? formatMessage({ id: "profile.edit.image", defaultMessage: "Edit image" })
            : formatMessage({ id: "image.enlarge", defaultMessage: "Enlarge picture" }),
        })}
      >
        {picture ? (
          <img src={picture} alt="user" className="media-object rounded-circle fade-in" style={face} />
        ) : (
          <div
            aria-hidden
            className={classNames(
              "rounded-circle profile-initial",
              isComplete ? `user-color-${userHue(id)}` : "bg-light",
            )}
            style={face}
          >
            {isComplete && initial}
          </div>
        )}
      </div>
      {isEnlarged && picture && (
        <LightBox src={picture} alt={initial ? "" : "user"} onClose={() => setEnlarged(false)} />
      )}
    </div>
  );
}

function useLargePicture(id: string, hash: unknown) {
  const latest = useLatest(() => ProfilePictureCache.loadLarge(id), [id, hash], { keep: true });
  const { data: profile } = useLatest(() => ProfileBatcher.Instance.requestProfile(id), [id]);
  useBusEvent(EventBus.SystemProfileRefresh, latest.retry);
  return {
    picture: latest.data ?? ProfilePictureCache.fromCacheLarge(id),
    initial: profile ? UserService.firstInitial(profile) : "",
    isComplete: !latest.loading,
  };
}
