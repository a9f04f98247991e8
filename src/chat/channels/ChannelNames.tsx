import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { OrgSettings } from "../../core/server/OrgSettings";
import { SessionDisplayKind } from "../../core/server/SessionDisplayKind";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { Platform } from "../../core/support/platform/Platform";
import { currentContext } from "../../core/support/records/currentContext";
import UserNameText from "../../people/users/UserNameText";
import UserAvatar from "../../ui/avatars/UserAvatar";
import FaIcon from "../../ui/icons/FaIcon";
import { type ChannelDisplay, userFromDirect } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import "./channels.css";

/** What headers and bars call a channel. */
export const ChannelNames = {
  inboxName: (): ReactNode =>
    OrgSettings.setting<string | undefined>(SessionDisplayKind.Inbox, undefined) ?? (
      <FormattedMessage id="title.inbox" defaultMessage="Your inbox" />
    ),

  nameFromChannel(channel?: ChannelDisplay): ReactNode {
    if (!channel) return null;
    const { kind, channelId, ownerId, icon, name } = channel;
    if (kind === ChannelKind.Self) return BrandConfig.myStreamName();
    if (kind === ChannelKind.Inbox) return ChannelNames.inboxName();
    if (kind === ChannelKind.Direct) return <UserNameText id={userFromDirect(channelId)} />;
    const sign = icon && <FaIcon icon={icon} className="channel-sign" />;
    if (kind !== ChannelKind.Managed || ownerId === currentContext.userId) {
      return (
        <>
          {sign}
          <span dir="auto">{name}</span>
        </>
      );
    }
    if (!ownerId) return "---";
    const owner = <UserAvatar id={ownerId} size={28} profilePopup className="channel-owner" />;
    return Platform.isMobile ? (
      <>
        {sign}
        {owner}
        {name}
      </>
    ) : (
      <>
        {owner}
        <UserNameText id={ownerId} /> | {sign}
        {name}
      </>
    );
  },
};
