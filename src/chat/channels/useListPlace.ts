/*
 * Gives a scrolling list the offset to start at, and stores its offset again when it unmounts. The
 * caller must attach `scroller` and apply `startAt` itself.
 */
import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { useLeftLink } from "../../ui/focus/useLeftLink";
import { placeBefore, tellPlace } from "../../ui/layout/thrownPage";

const key = StorageKeys.channelScrollPos;

/** Where somebody was in the org's chats when they opened one of them, in pixels: they come back to it. */
export function useListPlace() {
  const scroller = useRef<HTMLElement>(null);
  // A place told under "chats" wins over the stored one. Nothing stored, or something that is no
  // number, gives 0.
  const [startAt] = useState(
    () => placeBefore<number>("chats") ?? (Number(LocalStore.Instance.getOrgItem(key)) || 0),
  );
  useEffect(() => tellPlace("chats", () => scroller.current?.scrollTop), []);
  useLeftLink(scroller);
  // React clears the ref before passive cleanups run on unmount, so only a layout effect can still
  // read it.
  useLayoutEffect(() => {
    const { orgId } = AppContext;
    return () => {
      const { scrollTop } = scroller.current ?? {};
      // After a switch of org, this offset would land in the new org's storage.
      if (scrollTop !== undefined && AppContext.orgId === orgId) {
        LocalStore.Instance.setOrgItem(key, String(scrollTop));
      }
    };
  }, []);
  return { scroller, startAt };
}
