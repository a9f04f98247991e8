/*
 * Shows either the person's own chats or a panel with the managed channels that they handle for
 * others. Both halves come from the same records: isManagedLine splits them, and useDrawer holds
 * which one is in view. The own chats are one long list, whose header carries the search field and
 * the entries for managed channels, the inbox and other orgs. A search hides those entries and
 * leaves only the lines whose names match.
 */
import { memo, useEffect, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { Link } from "react-router";
import { OrgConfig } from "../../core/org/OrgConfig";
import { useAppContext, useSession } from "../../core/server/useSession";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { BrandFeature } from "../../core/support/brand/BrandFeature";
import { Platform } from "../../core/support/platform/Platform";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { useLastingState } from "../../ui/layout/thrownPage";
import LongList from "../../ui/lists/LongList";
import SearchInput from "../../ui/lists/SearchInput";
import Empty from "../../ui/loading/Empty";
import { useUnreadStats } from "../unread/unreadStats";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelKindView } from "./ChannelKindView";
import ChannelListRow, { ChannelListItem, isManagedLine } from "./ChannelListRow";
import { ChannelListService } from "./ChannelListService";
import ChannelListSkeleton from "./ChannelListSkeleton";
import { ChannelNames } from "./ChannelNames";
import { useChannelList } from "./channelRecords";
import { hasName } from "./hasName";
import ManagedChannelPanel, { type ManagedChannelPanelProps } from "./managed/ManagedChannelPanel";
import ManagedChannelsEntry from "./managed/ManagedChannelsEntry";
import OtherOrgsNotifications from "./OtherOrgsNotifications";
import { useListPlace } from "./useListPlace";

type ChannelListProps = {
  /** The open channel, once it is known. */
  channel?: ChannelDisplay;
};

/** The org's chats with what is unread, or the channels that the person handles for others. */
export default function ChannelList({ channel }: ChannelListProps) {
  const managed = useChannelList().filter((line) => isManagedLine(line));
  const [isDrawerOpen, toggleDrawer] = useDrawer(channel);
  const props = { ls: managed, channel: channel?.channelId, onToggle: toggleDrawer };
  // An open drawer without managed lines falls back to the chats, so nobody is left with an empty
  // panel. As the state stays open, the panel appears as soon as the records hold such a line.
  return isDrawerOpen && managed.length > 0 ? <ManagedChannelPanel {...props} /> : <Chats {...props} />;
}

/** The person's own chats. */
function Chats({ ls: managed, channel, onToggle }: ManagedChannelPanelProps) {
  const { formatMessage } = useIntl();
  const lines = useChannelList();
  const [filter, setFilter] = useLastingState<string | undefined>("chats sought", undefined);
  const place = useListPlace();
  // Managed lines stay out even while searching, because they belong to the panel. An empty filter
  // lets every other line through, like an undefined one.
  const shown = lines.filter((line) => !isManagedLine(line) && (!filter || hasName(line, filter)));
  // One line is enough to end the loading; without any, both lists of the service must have
  // answered. If only the contacts were read and there are none, the skeleton therefore stays, and
  // neither the empty notice nor a count of 0 found shows too early.
  const isLoading = lines.length === 0 && !ChannelListService.Instance.isComplete;
  return (
    <LongList
      {...place}
      label={formatMessage({ id: "chat.title", defaultMessage: "Chat" })}
      items={isLoading ? [] : shown}
      itemKey={({ channelId }) => channelId}
      renderItem={(line) => <ChannelListRow d={line} active={line.channelId === channel} />}
      header={
        <>
          <SearchInput
            className="channel-search"
            filter={filter}
            change={setFilter}
            found={isLoading ? undefined : shown.length}
          />
          {!filter && (
            <>
              <ManagedChannelsEntry ls={managed} onToggle={onToggle} />
              <InboxRow active={channel === ChannelKind.Inbox} />
              <OtherOrgsNotifications display={lines} />
            </>
          )}
          {isLoading && <ChannelListSkeleton />}
          {!isLoading && shown.length === 0 && (
            <Empty
              icon="comments"
              title={
                filter ? (
                  <FormattedMessage id="chat.none-found" defaultMessage="No chat has this name" />
                ) : (
                  <FormattedMessage
                    id="chat.none"
                    defaultMessage="Your chats show here. Find somebody to write to!"
                  />
                )
              }
            />
          )}
        </>
      }
      footer={Platform.isMobile && <div className="channels-end" />}
    />
  );
}

/** Whether the handled channels are shown: the choice is kept, and each channel that opens is in view once. */
function useDrawer(channel?: ChannelDisplay) {
  // The stored choice is read once, as the first value. Anything other than "open", also when
  // nothing was stored yet, starts with the own chats.
  const [isOpen, setOpen] = useState(
    () => LocalStore.Instance.getOrgItem(StorageKeys.managedChannelDrawer) === "open",
  );
  const channelId = channel?.channelId;
  // Reduced to a boolean so that the effect below depends on plain values. With the channel object
  // as a dependency, a new object for the same channel would run it again and undo the person's
  // own switching.
  const isHandled = Boolean(channel && isManagedLine(channel));
  // Runs when another channel opens, or when the open one proves to be a handled one only after
  // its record was read. Somebody who opens a managed channel and then closes the drawer keeps it
  // closed until one of these changes. Leaving a channel changes nothing, as there is no id then.
  useEffect(() => {
    if (channelId) setOpen(isHandled);
  }, [channelId, isHandled]);
  // Only this path stores the choice, for the current org. The effect above sets the state alone,
  // so following a link to a chat doesn't overwrite what the person chose.
  const toggle = (open: boolean) => {
    LocalStore.Instance.setOrgItem(StorageKeys.managedChannelDrawer, open ? "open" : "closed");
    setOpen(open);
  };
  return [isOpen, toggle] as const;
}

/**
 * With active as its only prop, it isn't drawn again each time the list around it changes; the
 * counts reach it through their own hook.
 */
const InboxRow = memo(function InboxRow({ active }: { active: boolean }) {
  const session = useSession();
  const { orgId } = useAppContext();
  const { inboxStart, inboxActive } = useUnreadStats();
  // Groups without a handle drop out here, since flatMap flattens the empty array to nothing.
  const handles = session.getGroups().flatMap(({ handle }) => handle ?? []);
  // This return has to stay below the hooks, which React needs to run in the same order on every
  // render.
  if (OrgConfig.generalConfig(handles)?.inbox === "hide") return null;
  // The sentence needs both the brand's feature and a known number. While inboxActive is undefined
  // there is no text, whereas 0 is a known number and says that the inbox is empty.
  const isCounted = BrandConfig.brandFeature(BrandFeature.InboxCount);
  return (
    <Link
      to={`/${orgId}/chat/${ChannelKind.Inbox}`}
      className="channel-link"
      aria-current={active ? "page" : undefined}
    >
      <ChannelListItem
        image={ChannelKindView.iconForChat("fas fa-inbox-in")}
        name={ChannelNames.inboxName()}
        message={
          isCounted &&
          inboxActive !== undefined && (
            <FormattedMessage
              id="inbox.items.counted"
              defaultMessage="{count, plural, =0 {Your inbox is empty.} one {One item in your inbox.} other {# items in your inbox.}}"
              values={{ count: inboxActive }}
            />
          )
        }
        count={inboxStart}
        active={active}
      />
    </Link>
  );
});
