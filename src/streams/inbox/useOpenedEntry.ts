import { useState } from "react";
import { createSearchParams, useLocation, useSearchParams } from "react-router";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { useLeaveTo } from "../../ui/layout/useLeaveTo";
import { useMoveOnce } from "../../ui/layout/useMoveOnce";

/**
 * The entry that is open. It has its own place in the history: the back key closes it, and whoever was led from it to
 * a chat comes back to it. `inbox` tells the inboxes of a page apart: several can list the same entry.
 */
export function useOpenedEntry(entries: readonly InboxEntry[] = [], inbox?: string) {
  const [params, setParams] = useSearchParams();
  const { state } = useLocation();
  const { entry: named = null, ...around } = Object.fromEntries(params);
  const leave = useLeaveTo(`?${createSearchParams(around)}`);
  // As it was when it was opened: it may leave the list meanwhile.
  const [opened, setOpened] = useState<{ entry: InboxEntry; isPressed: boolean }>();
  const moveOnce = useMoveOnce();

  const isOther = state?.inbox !== undefined && state.inbox !== inbox;
  const id = isOther ? null : named;
  const isShown = opened?.entry.id === id;
  const asked = isShown ? undefined : entries.find((entry) => entry.id === id);
  if (asked) setOpened({ entry: asked, isPressed: false });

  const open = (entry: InboxEntry) =>
    moveOnce(() => {
      setOpened({ entry, isPressed: true });
      setParams({ ...around, entry: entry.id! }, { state: { inbox } });
    });
  const close = () => {
    if (id) leave();
  };
  return { ...(isShown && opened), open, close };
}
