/*
 * Shows the managed channels that the signed-in person handles, either those of the chosen filter
 * or those that a search found. The filter and the search text decide which lines go to the list,
 * and the header above it changes both. Clearing hides handled channels here at once and has them
 * marked as read.
 */
import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { Log } from "../../../core/support/Log";
import { LocalStore } from "../../../core/support/storage/LocalStore";
import { StorageKeys } from "../../../core/support/storage/StorageKeys";
import { useBackKey } from "../../../ui/dialogs/backKey";
import { useLeftLink } from "../../../ui/focus/useLeftLink";
import EditorHeader from "../../../ui/layout/EditorHeader";
import LongList from "../../../ui/lists/LongList";
import SearchInput from "../../../ui/lists/SearchInput";
import Empty from "../../../ui/loading/Empty";
import LoadingSpinner from "../../../ui/loading/LoadingSpinner";
import { markAllRead } from "../../unread/markAllRead";
import { useUnreadStats } from "../../unread/unreadStats";
import type { ChannelDisplay } from "../ChannelDisplay";
import ChannelListRow from "../ChannelListRow";
import { ManagedFilter } from "../ManagedFilter";
import { ManagedStatus } from "../ManagedStatus";
import { filterFromStatus, hasNewerWrite } from "../managedRules";
import ManagedFilterBar from "./ManagedFilterBar";
import { useManagedSearch } from "./useManagedSearch";

export type ManagedChannelPanelProps = {
  /** The channels that other people opened and the signed-in person handles. */
  ls: readonly ChannelDisplay[];
  /** The open one. */
  channel?: string;
  /**
   * The panel itself calls this only with false, from the header and from the back key.
   */
  onToggle: (open: boolean) => void;
};

/** The handler's list: what waits, what was escalated, what is done. */
export default function ManagedChannelPanel({ ls, channel, onToggle }: ManagedChannelPanelProps) {
  // Read once, when the panel opens. The choice is kept for each org, and without one the channels
  // that still wait are shown.
  const [filter, setFilter] = useState(
    () => LocalStore.Instance.getOrgItem(StorageKeys.managedChannelFilter) ?? ManagedFilter.Active,
  );
  // Channels cleared since the panel opened. They stay hidden only while they count as done: a
  // newer message brings them back under the filters that fit.
  const [cleared, setCleared] = useState<readonly string[]>([]);
  const search = useManagedSearch();
  const { isCounted } = useUnreadStats();
  const place = useRef<HTMLElement>(null);
  const close = () => onToggle(false);
  useBackKey(true, place, close);
  useLeftLink(place);

  // A search looks beyond this list and ignores both the filter and what was cleared, so it can
  // show a channel that the filter would hide.
  const shown = search.text
    ? search.found
    : ls.filter(
        (line) =>
          !(cleared.includes(line.channelId) && isDone(line)) &&
          filterFromStatus(filter, line.managedStatus, line.managedLatest, line.lastWrite, line.unread),
      );
  // The stored value serves the next opening of the panel, the state redraws this one.
  const choose = (next: string) => {
    LocalStore.Instance.setOrgItem(StorageKeys.managedChannelFilter, next);
    setFilter(next);
  };
  const clear = () => {
    // Goes through the whole list and not just the lines that the filter shows, so completed
    // channels are also cleared while another filter is chosen. Those without unread messages are
    // skipped.
    const done = ls.filter((line) => line.unread && isDone(line)).map(({ channelId }) => channelId);
    setCleared((before) => [...before, ...done]);
    markAllRead(done).catch(Log.error);
  };
  // The two empty notices exclude each other: the first needs an empty search field and counts
  // that have been read, the second a search that was answered. Until then an empty list says
  // nothing about the result.
  return (
    <LongList
      scroller={place}
      items={shown}
      itemKey={({ channelId }) => channelId}
      renderItem={(line) => <ChannelListRow d={line} active={line.channelId === channel} />}
      header={
        <>
          <EditorHeader
            close={close}
            title={<FormattedMessage id="chat.managed-channels" defaultMessage="Managed channels" />}
          />
          <SearchInput
            className="channel-search"
            filter={search.text}
            change={search.setText}
            found={search.isAnswered ? shown.length : undefined}
          />
          <ManagedFilterBar filter={filter} setFilter={choose} onClear={clear} />
          {search.isSearching && <LoadingSpinner sending />}
          {shown.length === 0 && !search.text && isCounted && (
            <Empty
              icon="check-circle"
              title={<FormattedMessage id="chat.managed-none" defaultMessage="Nothing waits here" />}
            />
          )}
          {shown.length === 0 && search.isAnswered && (
            <Empty
              icon="comments"
              title={<FormattedMessage id="chat.none-found" defaultMessage="No chat has this name" />}
            />
          )}
        </>
      }
    />
  );
}

/**
 * Handled at 10:00 and written in at 11:00 is not done any more, whereas a message at 10:00 sharp
 * changes nothing. Escalated channels don't count as done, so clearing leaves them alone.
 */
const isDone = ({ managedStatus, managedLatest, lastWrite }: ChannelDisplay) =>
  (managedStatus === ManagedStatus.Done || managedStatus === ManagedStatus.Archive) &&
  !hasNewerWrite(managedLatest, lastWrite);
