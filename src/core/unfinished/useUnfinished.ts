import { useMemo, useSyncExternalStore } from "react";
import type { UnfinishedKind } from "./UnfinishedKind";
import { UnfinishedWork } from "./UnfinishedWork";

/**
 * What the signed-in person began here and didn't finish; `content` is missing when that is nothing.
 *
 *     const { content: text = "", keep, drop } = useUnfinished<string>("comment", dispatchId);
 *     <textarea value={text} onChange={(event) => keep(event.target.value)} />
 */
export function useUnfinished<Content>(kind: UnfinishedKind, id: string) {
  const work = useMemo(() => new UnfinishedWork<Content>(kind, id), [kind, id]);
  const { content, writtenAt } = useSyncExternalStore(work.listen, work.read) ?? {};
  return { content, writtenAt, keep: work.keep, drop: work.drop, finish: work.finish };
}
