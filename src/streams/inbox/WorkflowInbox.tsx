import { useEffect, useState } from "react";
import { nextId } from "../../core/support/ids";
import { useStableCallback } from "../../core/support/useStableCallback";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import DelayedRender from "../../ui/components/DelayedRender";
import EmptyState from "../../ui/components/EmptyState";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import InboxBehaviorHost from "./behaviors/InboxBehaviorHost";
import { InboxActions } from "./InboxActions";
import InboxEntryView from "./InboxEntryView";
import InboxLine from "./InboxLine";
import type { InboxFilter, InboxOptions } from "./InboxOptions";
import type { InboxBehaviorInfo } from "./InboxStep";
import { useInbox } from "./useInbox";
import "./inbox.css";

export type WorkflowInboxProps = {
  opts?: InboxOptions;
  filter?: InboxFilter;
  /** A new value loads the inbox again. */
  hash?: unknown;
  /** Hears how many entries are new. */
  onCount?: (count: number) => void;
  className?: string;
  /** The list scrolls by itself, in the given height. */
  scroll?: boolean;
  height?: string | number;
};

/** What the org's rules put before the signed-in person, to be worked off. */
export default function WorkflowInbox(props: WorkflowInboxProps) {
  const { opts = {}, filter, hash, onCount, className, scroll, height } = props;
  const { data, error, retry } = useInbox(hash);
  const [opened, setOpened] = useState<InboxEntry>();
  const [running, setRunning] = useState<{ info: InboxBehaviorInfo; start: number }>();
  const entries = data?.filter(({ sourceId }) => !filter?.sourceId || sourceId === filter.sourceId);

  const count = entries?.filter(({ state }) => state === "new").length;
  const tell = useStableCallback(onCount);
  useEffect(() => {
    if (count !== undefined) tell(count);
  }, [count, tell]);

  const start = (info: InboxBehaviorInfo) => {
    const { behavior, entry, from, to } = info;
    const advances =
      behavior?.behavior === "ux" || (behavior?.behavior === "automatic" && behavior.fields === "open");
    if (behavior?.behavior === "ux" && behavior.fields === "close") setOpened(undefined);
    if (advances) return InboxActions.advanceStep(entry.id!, from, to);
    setRunning({ info, start: nextId() });
    return Promise.resolve(false);
  };
  const complete = () => {
    setRunning(undefined);
    InboxActions.inboxAdvanced();
  };

  if (!entries) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;
  return (
    <>
      <div className={className} style={scroll ? { height, overflowY: "auto" } : undefined}>
        {entries.length > 0 ? (
          <ul className="inbox-lines">
            {entries.map((entry) => (
              <InboxLine key={entry.id} entry={entry} onClick={() => setOpened(entry)} />
            ))}
          </ul>
        ) : (
          <DelayedRender delay={800}>
            <EmptyState icon="far fa-inbox" messageId="inbox.empty" />
          </DelayedRender>
        )}
      </div>
      {opened && (
        <InboxEntryView
          key={opened.id}
          listed={opened}
          opts={opts}
          onClose={() => setOpened(undefined)}
          onBehavior={start}
        />
      )}
      {running && <InboxBehaviorHost key={running.start} info={running.info} complete={complete} />}
    </>
  );
}
