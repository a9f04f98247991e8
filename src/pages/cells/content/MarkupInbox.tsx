import { useState } from "react";
import { useAppContext } from "../../../core/server/useSession";
import type { InboxFilter, InboxOptions } from "../../../streams/inbox/InboxOptions";
import { WorkflowInbox } from "../../../ui/embedded";
import type { CellProps } from "../CellProps";
import CellTitle from "../CellTitle";
import { listHeight } from "../listHeight";

type InboxSettings = { filter?: Record<string, unknown>; inbox?: InboxOptions };

/** What waits to be worked off. */
export default function MarkupInbox({ cell, context }: CellProps<InboxSettings>) {
  const { userId } = useAppContext();
  const [filter] = useState(() => forPerson(cell.filter, context ?? userId));
  const [count, setCount] = useState(0);
  const [asking, setAsking] = useState(0);
  return (
    <>
      <CellTitle cell={cell} count={count} onRefresh={() => setAsking((number) => number + 1)} />
      <WorkflowInbox
        filter={filter}
        hash={asking}
        onCount={setCount}
        opts={cell.inbox}
        scroll
        height={listHeight(cell)}
      />
    </>
  );
}

function forPerson(filter: Record<string, unknown> = {}, id: string): InboxFilter {
  return Object.fromEntries(
    Object.entries(filter).map(([field, value]) => [field, value === "$context" ? id : value]),
  );
}
