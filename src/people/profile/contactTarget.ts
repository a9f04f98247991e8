import { AppContext } from "../../core/server/AppContext";
import { ChannelId } from "../../core/support/records/ChannelId";
import type { ContactAction } from "./ContactAction";

export type ContactPerson = { id: string; email?: string | null; mobile?: string | null };

/** What a contact button is: a link in the client, an address of the device, something to do, or idle. */
type ContactTarget = {
  icon: string;
  link?: string;
  address?: string;
  isClick?: boolean;
};

/** How a contact button looks and where it leads; nothing when the user can't be reached that way. */
export function contactTarget(
  { action, icon }: ContactAction,
  { id, email, mobile }: ContactPerson,
  isFollowing: boolean,
): ContactTarget | undefined {
  const org = `/${AppContext.orgId}`;
  switch (action) {
    case "mobile":
      return mobile ? { icon: "far fa-phone", address: mobile } : { icon: "far fa-phone-slash" };
    case "email":
      return email ? { icon: "far fa-envelope-open", address: `mailto:${email}` } : undefined;
    case "follow":
      return { icon: isFollowing ? "fas fa-star" : "far fa-star text-muted", isClick: true };
    case "profile":
      return { icon: icon || "far fa-user-circle", link: `${org}/user/${id}` };
    case "managedChannel":
      return { icon: icon || "fad fa-comments-alt", isClick: true };
    case "chat":
      return {
        icon: icon || "far fa-comment-alt",
        link: `${org}/chat/${ChannelId.xorUid(AppContext.userId, id)}/directs`,
      };
    default:
      return undefined;
  }
}
