import { useReducer, useState } from "react";
import { FormattedMessage } from "react-intl";
import { EventBus } from "../../../core/support/EventBus";
import { LocalStore } from "../../../core/support/LocalStore";
import { StorageKeys } from "../../../core/support/StorageKeys";
import { useBusEvent } from "../../../core/support/useBusEvent";
import EditorHeader from "../../../ui/components/EditorHeader";
import Empty from "../../../ui/components/Empty";
import LoadingSpinner from "../../../ui/components/LoadingSpinner";
import LongList from "../../../ui/components/LongList";
import SearchInput from "../../../ui/components/SearchInput";
import { ReadPositionService } from "../../unread/ReadPositionService";
import { UnreadCounter } from "../../unread/UnreadCounter";
import { useUnreadStats } from "../../unread/unreadStats";
import type { ChannelDisplay } from "../ChannelDisplay";
import ChannelListRow from "../ChannelListRow";
import { ManagedFilter } from "../ManagedFilter";
import { ManagedStatus } from "../ManagedStatus";
import { filterFromStatus, hasNewerWrite } from "../managedRules";
import { managedStatuses } from "../managedStatuses";
import { countOf } from "../unreadCounts";
import ManagedFilterBar from "./ManagedFilterBar";
import { useManagedSearch } from "./useManagedSearch";

export type ManagedChannelPanelProps = {
  /** The channels that other people opened and the signed-in person handles. */
  ls: readonly ChannelDisplay[];
  /** The open one. */
  channel?: string;
  onToggle: (open: boolean) => void;
};

/** The handler's list: what waits, what was escalated, what is done. */
export default function ManagedChannelPanel({ ls, channel, onToggle }: ManagedChannelPanelProps) {
  const stats = useUnreadStats();
  const [filter, setFilter] = useState(
    () => LocalStore.Instance.getOrgItem(StorageKeys.managedChannelFilter) ?? ManagedFilter.Active,
  );
  const [cleared, setCleared] = useState<readonly string[]>([]);
  const search = useManagedSearch();
  const [, drawAgain] = useReducer((changes: number) => changes + 1, 0);
  useBusEvent(EventBus.ChannelRefreshManaged, drawAgain);

  const withStatus = (line: ChannelDisplay) => ({
    ...line,
    managedStatus: managedStatuses.get(line.channelId) ?? line.managedStatus,
  });
  const count = ({ channelId }: ChannelDisplay) => countOf(channelId, stats) ?? 0;
  const shown = search.text
    ? search.found.map(withStatus)
    : ls
        .map(withStatus)
        .filter(
          (line) =>
            !(cleared.includes(line.channelId) && isDone(line)) &&
            filterFromStatus(filter, line.managedStatus, line.managedLatest, line.lastWrite, count(line)),
        );
  const choose = (next: string) => {
    LocalStore.Instance.setOrgItem(StorageKeys.managedChannelFilter, next);
    setFilter(next);
  };
  const clear = () => {
    const done = ls.map(withStatus).filter((line) => count(line) > 0 && isDone(line));
    setCleared((before) => [...before, ...done.map(({ channelId }) => channelId)]);
    const sent = done.map(({ channelId }) => ReadPositionService.Instance.updateReadPosition(channelId));
    Promise.allSettled(sent).then(() => UnreadCounter.Instance.refreshOrgNumbers());
  };
  return (
    <LongList
      items={shown}
      itemKey={({ channelId }) => channelId}
      renderItem={(line) => (
        <ChannelListRow d={line} count={count(line)} active={line.channelId === channel} />
      )}
      header={
        <>
          <EditorHeader
            close={() => onToggle(false)}
            title={<FormattedMessage id="chat.managed-channels" defaultMessage="Managed channels" />}
          />
          <SearchInput className="channel-search" filter={search.text} change={search.setText} />
          <ManagedFilterBar filter={filter} setFilter={choose} onClear={clear} />
          {search.isSearching && <LoadingSpinner sending />}
          {shown.length === 0 && !search.isSearching && (
            <Empty
              icon="check-circle"
              title={<FormattedMessage id="chat.managed-none" defaultMessage="Nothing waits here" />}
            />
          )}
        </>
      }
    />
  );
}

const isDone = ({ managedStatus, managedLatest, lastWrite }: ChannelDisplay) =>
  (managedStatus === ManagedStatus.Done || managedStatus === ManagedStatus.Archive) &&
  !hasNewerWrite(managedLatest, lastWrite);
