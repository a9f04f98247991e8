/*
 * Turns a channel's kind into what lists show of it: an image, a name to draw, a name as plain
 * text to search in, and a label. Direct and own channels are decided first, since their names
 * come from a person or from the brand; the others fall back on the channel's own fields. The
 * drawn name and the text are built separately, so a change to one has to be repeated in the other
 * if a search is to match what people see.
 */
import type { ReactNode } from "react";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { Platform } from "../../core/support/platform/Platform";
import { currentContext } from "../../core/support/records/currentContext";
import { say } from "../../locales/say";
import { ProfileBatcher } from "../../people/users/ProfileBatcher";
import UserNameText from "../../people/users/UserNameText";
import { UserService } from "../../people/users/UserService";
import UserAvatar from "../../ui/avatars/UserAvatar";
import FaIcon from "../../ui/icons/FaIcon";
import { IconColorTable } from "../../ui/icons/IconColorTable";
import { ChannelKind } from "./ChannelKind";
import "./channels.css";

type KindViewChannel = {
  kind?: string | null;
  /** Of a direct channel the other person's. */
  id?: string | null;
  name?: string | null;
  icon?: string | null;
  ownerId?: string | null;
};

/**
 * A managed channel without an owner id doesn't count here and shows its bare name. The rule is
 * narrower than isManagedLine, which compares the ids without asking whether there is an owner.
 */
const isOwnedByOther = ({ kind, ownerId }: KindViewChannel) =>
  kind === ChannelKind.Managed && Boolean(ownerId) && ownerId !== currentContext.userId;

/**
 * Doesn't wait for a profile: the result is undefined while ProfileBatcher has none at hand, and
 * the callers must cope with that.
 */
function nameHeld(userId?: string | null): string | undefined {
  const profile = ProfileBatcher.Instance.getIfLocal(userId ?? "");
  return profile && UserService.displayName(profile);
}

/** How a channel shows in lists, by its kind. */
export const ChannelKindView = {
  imageFromKind(channel: KindViewChannel, size = 32): ReactNode {
    if (channel.kind === ChannelKind.Direct) return <UserAvatar id={channel.id} size={size} />;
    if (channel.kind === ChannelKind.Self) return ChannelKindView.iconForChat(BrandConfig.myStreamLogo());
    // An icon for which iconClass gives nothing ends at the same people icon as a missing one.
    return ChannelKindView.iconForChat(
      (channel.icon && IconColorTable.iconClass(channel.icon)) || "fas fa-user-friends",
    );
  },

  iconForChat: (iconClass: string): ReactNode => (
    <span className="channel-icon" style={{ fontSize: Platform.isMobile ? 24 : 18 }}>
      <FaIcon icon={iconClass} />
    </span>
  ),

  /** With `ownName`, a person's own channel shows the name that it carries. */
  nameFromKind(channel: KindViewChannel, ownName = false): ReactNode {
    if (channel.kind === ChannelKind.Direct) return <UserNameText id={channel.id} />;
    if (channel.kind === ChannelKind.Self) return ownName ? channel.name : BrandConfig.myStreamName();
    if (!isOwnedByOther(channel)) return channel.name;
    return (
      <>
        <UserNameText id={channel.ownerId} /> - {channel.name}
      </>
    );
  },

  /** The same as text to search in; nothing while the name is not known. */
  nameStrFromKind(channel: KindViewChannel, ownName = false): string | undefined {
    if (channel.kind === ChannelKind.Direct) return nameHeld(channel.id);
    if (channel.kind === ChannelKind.Self) {
      return ownName ? (channel.name ?? undefined) : BrandConfig.myStreamName();
    }
    if (channel.kind !== ChannelKind.Managed || !channel.ownerId) return channel.name ?? undefined;
    const owner = nameHeld(channel.ownerId);
    // "Help" of an owner shown as Mia becomes "Help [Mia]", and "Help --" as long as her profile
    // is not at hand. The owner is added here even if it is the signed-in person, whose name the
    // drawn form leaves out.
    return `${channel.name} ${owner ? `[${owner}]` : "--"}`;
  },

  kindLabel({ kind, channelName }: { kind?: string | null; channelName?: string | null }): string {
    if (kind === ChannelKind.Self) return BrandConfig.myStreamName();
    if (kind === ChannelKind.Direct) return say("channels.direct", "Direct");
    // An empty name gives way to the kind, too: "" with the kind "group" is labelled "group".
    return channelName || kind || "";
  },
};
