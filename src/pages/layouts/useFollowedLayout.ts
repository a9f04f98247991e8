import { useEffect, useMemo, useState } from "react";
import { SessionOwner } from "../../core/server/SessionOwner";
import { sessionChanges } from "../../core/server/sessionChanges";
import { followClock } from "../../core/support/dates/followClock";
import { sameInput } from "../../core/support/documents/recordChanges";
import { nextId } from "../../core/support/records/ids";
import { NotThere } from "../../core/support/state/NotThere";
import { useStorePart } from "../../core/support/state/Store";
import { type Latest, useLatest } from "../../core/support/state/useLatest";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import type { LayoutDocument } from "../LayoutDocument";
import { loadLayout } from "./loadLayout";

type FollowedLayout = Latest<LayoutDocument> & {
  /** The `key` of what is drawn of the page: one that was changed begins anew. */
  edition: number;
};

/** A page that can stay open for days, and follows its admins. As long as it is in use, it stays as it was. */
export function useFollowedLayout(id: string, isInUse: () => boolean | undefined): FollowedLayout {
  // Each renewal of the session, as after a sleep, empties the cache: before it, the answer would be the same again.
  const renewals = useStorePart(sessionChanges, () => SessionOwner.Instance.renewals);
  const latest = useLatest(() => loadLayout(id), [id, renewals], { keep: true });
  const [layout, setLayout] = useState<LayoutDocument>();
  // While the page is asked for again, `data` may be one that was taken away since.
  const before = latest.error instanceof NotThere ? undefined : layout;
  const news = latest.isComplete ? latest.data : before;
  if (!layout && news) setLayout(news);

  const follow = useStableCallback(() => {
    if (!isInUse()) setLayout(news);
  });
  useEffect(() => {
    if (sameInput(news, layout)) return;
    follow();
    return followClock(follow);
  }, [news, layout, follow]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: one for each page
  const edition = useMemo(nextId, [layout]);
  return { ...latest, data: layout, edition };
}
