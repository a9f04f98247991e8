/*
 * Sums up the likes of a dispatch in one line, with faces or a heart before the names, and draws
 * nothing when nobody likes it. The faces and the names come from the same shortened list, so they
 * show the same people in the same order.
 */
import type { SyntheticEvent } from "react";
import { FormattedMessage } from "react-intl";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchAction } from "../../dispatch/service/DispatchAction";
import { DispatchEventState } from "../../dispatch/service/DispatchEventState";
import { UserService } from "../../people/users/UserService";
import UserAvatar from "../../ui/avatars/UserAvatar";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import TapArea from "./TapArea";

type LikedByLineProps = {
  dispatch: Dispatch;
  /** "icon" shows a heart in place of faces. */
  variant?: "icon" | "profile";
  className?: string;
  onClick?: (event: SyntheticEvent) => void;
};

/**
 * The message has places for exactly three names. Raising this number alone would add faces but no
 * names, and would make the number of others too small.
 */
const mostNamed = 3;

/** Who likes a dispatch: the first three by name, the others by number. */
export default function LikedByLine({ dispatch, variant, className, onClick }: LikedByLineProps) {
  const likes = DispatchEventState.eventFilter(dispatch, DispatchAction.Like);
  if (likes.length === 0) return null;
  const named = likes.slice(0, mostNamed);
  // With fewer than three likes, the later names are undefined. The exact cases for 1, 2 and 3 in
  // the message use just the names that exist. Five likes take the last case, where more is 5 - 3
  // = 2: three names "and 2 more".
  const [first, second, third] = named.map(({ userId, userName }, index) => (
    <bdi key={userId ?? index}>{UserService.displayName(userName)}</bdi>
  ));
  return (
    <TapArea className={classNames("liked-by", className)} onClick={onClick}>
      {variant === "icon" ? (
        <FaIcon icon="fas fa-heart text-danger" />
      ) : (
        <span className="liked-by-faces">
          {named.map(({ userId }, index) => (
            <UserAvatar key={userId ?? index} id={userId ?? "0000"} size={16} />
          ))}
        </span>
      )}
      <span>
        <FormattedMessage
          id="dispatch.liked-by"
          defaultMessage="Liked by {count, plural, =1 {{first}} =2 {{first} and {second}} =3 {{first}, {second} and {third}} other {{first}, {second}, {third} and {more} more}}"
          values={{ count: likes.length, more: likes.length - mostNamed, first, second, third }}
        />
      </span>
    </TapArea>
  );
}
