import { useEffect, useLayoutEffect, useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { takeLostFocus } from "../../ui/focus/lostFocus";
import { placeBefore, tellPlace } from "../../ui/layout/thrownPage";

const key = StorageKeys.channelScrollPos;

/** Where the link of the last chat led that was opened by keyboard or with a screen reader. */
let opened: string | null | undefined;

/** Milliseconds in which the list has drawn its lines where it stood. */
const drawingTime = 100;

/** Where somebody was in the org's chats when they opened one of them, in pixels: they come back to it. */
export function useListPlace() {
  const scroller = useRef<HTMLElement>(null);
  const [startAt] = useState(
    () => placeBefore<number>("chats") ?? (Number(LocalStore.Instance.getOrgItem(key)) || 0),
  );
  useEffect(() => tellPlace("chats", () => scroller.current?.scrollTop), []);
  useEffect(() => {
    const list = scroller.current;
    const goOn = () => {
      if (opened) takeLostFocus(list?.querySelector<HTMLElement>(`a[href="${opened}"]`) ?? null);
      opened = undefined;
    };
    const timer = setTimeout(goOn, drawingTime);
    // Only mice and fingers count their clicks.
    const follow = ({ detail, target }: MouseEvent) => {
      opened = detail > 0 ? undefined : (target as Element).closest("a")?.getAttribute("href");
    };
    list?.addEventListener("click", follow);
    return () => {
      clearTimeout(timer);
      list?.removeEventListener("click", follow);
    };
  }, []);
  useLayoutEffect(() => {
    const { orgId } = AppContext;
    return () => {
      const { scrollTop } = scroller.current ?? {};
      if (scrollTop !== undefined && AppContext.orgId === orgId) {
        LocalStore.Instance.setOrgItem(key, String(scrollTop));
      }
    };
  }, []);
  return { scroller, startAt };
}
