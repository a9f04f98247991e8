import { type RefObject, useEffect } from "react";
import { firstText } from "./firstText";
import { hasSoftKeyboard } from "./hasSoftKeyboard";

/** Puts the cursor into the first text field of what has just been opened. Fields load on first use. */
export function useFirstField(box: RefObject<HTMLElement | null>, isWanted: boolean): void {
  useEffect(() => {
    const place = box.current;
    if (!isWanted || !place || hasSoftKeyboard()) return;
    const observer = new MutationObserver(() => begin());
    const begin = () => {
      const field = firstText(place);
      field?.focus();
      if (field) observer.disconnect();
    };
    observer.observe(place, { childList: true, subtree: true });
    begin();
    return () => observer.disconnect();
  }, [box, isWanted]);
}
