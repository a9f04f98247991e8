import { type RefObject, useEffect } from "react";

/** Puts the cursor into the first field of the box, whose value the next word replaces. Fields load on first use. */
export function useFirstField(box: RefObject<HTMLElement | null>, isWanted: boolean): void {
  useEffect(() => {
    const tab = box.current;
    if (!isWanted || !tab) return;
    const observer = new MutationObserver(() => begin());
    const begin = () => {
      const field = tab.querySelector<HTMLInputElement>("input");
      field?.focus();
      field?.select();
      if (field) observer.disconnect();
    };
    observer.observe(tab, { childList: true, subtree: true });
    begin();
    return () => observer.disconnect();
  }, [box, isWanted]);
}
