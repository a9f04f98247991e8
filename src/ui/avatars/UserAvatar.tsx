import { type CSSProperties, type RefObject, type SyntheticEvent, useEffect, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { pressable } from "../buttons/pressable";
import { UserProfileDialog } from "../embedded";
import OwnClicks from "../files/OwnClicks";
import { classNames } from "../layout/classNames";
import { scheduleRefresh } from "../media/refreshPicture";
import { avatarSlot } from "./avatarSlot";

/** Shorter texts are error answers that were stored in a picture's place. */
const shortestPicture = 20;
/** Milliseconds: faces out of sight are not fetched, nor those that fly past while somebody scrolls. */
const shortestGlance = 100;

type UserAvatarProps = {
  id?: string | null;
  /** A new value with the same id loads the picture again. */
  hash?: unknown;
  size?: number;
  style?: CSSProperties;
  wrapperStyle?: CSSProperties;
  className?: string;
  /** A tap opens the user's profile. */
  profilePopup?: boolean;
  showPopup?: boolean;
  onClick?: (pressed: true) => void;
  clearPopup?: () => void;
};

/** The first digits of a user's id pick one of 360 hues; an id that is no id has none. */
export function userHue(id: string): string | undefined {
  const hue = Number.parseInt(id.slice(0, 7), 16) % 360;
  return Number.isNaN(hue) ? undefined : String(hue);
}

type Face = { id?: string | null; name?: string; image?: string; initial?: string; complete?: boolean };

export default function UserAvatar(props: UserAvatarProps) {
  const { id, hash, size = 0, style, wrapperStyle, className, profilePopup, showPopup, onClick } = props;
  const [isOpen, setOpen] = useState(false);
  const frame = useRef<HTMLDivElement>(null);
  const face = useFace(id, hash, frame);
  const { formatMessage } = useIntl();

  const openProfile = (event: SyntheticEvent) => {
    // The row around the avatar leads elsewhere.
    event.stopPropagation();
    setOpen(true);
  };
  const press = profilePopup === true ? openProfile : onClick && (() => onClick(true));
  const box = { width: size, height: size };
  return (
    <div
      ref={frame}
      className={classNames(press && "pointer", "rounded-circle user-avatar", className)}
      style={{ ...box, ...wrapperStyle, ...style }}
    >
      <div
        className="user-avatar-face rounded-circle"
        {...(press && {
          ...pressable(press),
          "data-user": id,
          "aria-label": [formatMessage({ id: "profile.open", defaultMessage: "Open profile" }), face.name]
            .filter(Boolean)
            .join(", "),
        })}
      >
        {face.image ? (
          <img
            key={face.image}
            src={face.image}
            alt="user"
            className="media-object rounded-circle fade-in"
            style={{ ...box, fontSize: 0.6 * size, ...style }}
          />
        ) : (
          <div
            aria-hidden
            className={classNames(
              "rounded-circle user-avatar-blank",
              face.complete && id ? `user-color-${userHue(id)}` : "bg-light",
            )}
            style={{ ...box, fontSize: 0.6 * size, ...style }}
          >
            {face.complete && face.initial}
          </div>
        )}
      </div>
      {(isOpen || showPopup) && (
        <OwnClicks>
          <UserProfileDialog
            open
            id={id}
            close={() => {
              setOpen(false);
              props.clearPopup?.();
            }}
          />
        </OwnClicks>
      )}
    </div>
  );
}

function useFace(id: string | null | undefined, hash: unknown, frame: RefObject<HTMLElement | null>): Face {
  const [face, setFace] = useState<Face>(() => ({ id, image: cachedPicture(id) }));
  const loadedId = useRef<string | null>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new hash says that the picture changed
  useEffect(() => {
    let isCurrent = true;
    const isNewUser = loadedId.current !== id;
    loadedId.current = id;
    if (isNewUser) setFace((shown) => (shown.id === id ? shown : { id, image: cachedPicture(id) }));
    if (!id) return;
    const show = (part: Face) => isCurrent && setFace((shown) => ({ ...shown, ...part, id }));

    const load = () => {
      watch.disconnect();
      loadPicture(id).then(
        (image) => show({ image: image || undefined, complete: true }),
        () => show({ complete: true }),
      );
      const { requestProfile, displayName, firstInitial } = avatarSlot.value;
      requestProfile(id).then(
        (profile) => show({ name: displayName(profile), initial: firstInitial(profile) }),
        () => show({ complete: true }),
      );
    };
    let timer: ReturnType<typeof setTimeout>;
    const watch = new IntersectionObserver((changes) => {
      clearTimeout(timer);
      if (changes.at(-1)?.isIntersecting) timer = setTimeout(load, shortestGlance);
    });
    watch.observe(frame.current!);
    return () => {
      watch.disconnect();
      clearTimeout(timer);
      isCurrent = false;
    };
  }, [id, hash]);

  // The face of the user shown before never appears under a new id.
  return face.id === id ? face : { id, image: cachedPicture(id) };
}

function cachedPicture(id?: string | null): string | undefined {
  const picture = id ? avatarSlot.value.fromCache(id) : undefined;
  return picture && picture.length > shortestPicture ? picture : undefined;
}

async function loadPicture(id: string): Promise<string | null | undefined> {
  const { shouldRefresh, fetch, setCache } = avatarSlot.value;
  const cached = cachedPicture(id);
  if (cached) {
    if (shouldRefresh(id)) scheduleRefresh(id);
    return cached;
  }
  const picture = await fetch(id);
  setCache(id, picture ?? "");
  return picture;
}
