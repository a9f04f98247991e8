import { useEffect, useMemo, useState } from "react";
import { useStore } from "../../core/support/state/Store";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import DelayedRender from "../../ui/loading/DelayedRender";
import EmptyState from "../../ui/loading/EmptyState";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import { InboxActions } from "./InboxActions";
import InboxEntryView from "./InboxEntryView";
import InboxLineList from "./InboxLineList";
import { type InboxFilter, readInboxOptions } from "./InboxOptions";
import { openEntries } from "./openEntries";
import { useInbox } from "./useInbox";
import { useOpenedEntry } from "./useOpenedEntry";
import "./inbox.css";

type WorkflowInboxProps = {
  /** `InboxOptions`, as a menu or a page has them. */
  opts?: object;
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
  const { filter, hash, onCount, className, scroll, height } = props;
  const opts = useMemo(() => readInboxOptions(props.opts), [props.opts]);
  const latest = useInbox(hash, filter);
  const { data, error, retry } = latest;
  const [movedIds, followMoved] = useMovingIds(latest);
  const [finishedIds, followFinished] = useMovingIds(latest);
  useStore(openEntries);
  const entries = data
    ?.filter(({ sourceId }) => !filter?.sourceId || sourceId === filter.sourceId)
    .filter(({ id }) => (openEntries.since(0, [id!])?.value ?? true) && !finishedIds.includes(id!));
  const inbox = JSON.stringify([props.opts, filter]);
  const { entry: opened, isPressed = false, open, close } = useOpenedEntry(entries, inbox);

  const count = entries?.filter(({ state }) => state === "new").length;
  const tell = useStableCallback(onCount);
  useEffect(() => {
    if (count !== undefined) tell(count);
  }, [count, tell]);

  /** Gone at once, and back when the server refuses. */
  const remove = async (id: string) => {
    close();
    await openEntries.press({ ids: [id], from: true, to: false });
    await InboxActions.inboxAdvanced();
  };

  /** Gone with its dialog: a moment later, the lines would move under a mouse that is on its way to the next one. */
  const finish = (step: string, moving: Promise<unknown>) => {
    close();
    const { id, ruleId } = opened!;
    // Where others stand, an entry stays in the inbox.
    const stays = data?.some((other) => other.ruleId === ruleId && other.ruleStep === step);
    if (!stays) void followFinished(id!, moving);
  };

  if (!entries) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;
  return (
    <>
      <div className={className} style={scroll ? { height, overflowY: "auto" } : undefined}>
        {entries.length > 0 ? (
          <InboxLineList
            entries={entries}
            moved={movedIds}
            opened={opened}
            isPressed={isPressed}
            onSelect={open}
          />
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
          isPressed={isPressed}
          opts={opts}
          onClose={close}
          onMove={(moving) => followMoved(opened.id!, moving)}
          onFinish={finish}
          onRemove={() => remove(opened.id!)}
        />
      )}
    </>
  );
}

/** Entries on their way. Where one went to, the first answer after its own move says. */
function useMovingIds({ data, error }: ReturnType<typeof useInbox>) {
  const [moves, setMoves] = useState<readonly { id: string; before?: typeof data }[]>([]);
  const note = (id: string, before?: typeof data) =>
    setMoves((all) => [...all.filter((move) => move.id !== id), { id, before }]);
  const arrive = useStableCallback((id: string) => note(id, data));
  const follow = async (id: string, moving: Promise<unknown>) => {
    note(id);
    await moving;
    arrive(id);
  };
  const ids = moves.filter(({ before }) => !before || (before === data && !error)).map(({ id }) => id);
  return [ids, follow] as const;
}
