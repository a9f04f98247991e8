import { type RefObject, useEffect } from "react";
import { usePlaceHere } from "../layout/usePlaceHere";
import { takeLostFocus } from "./lostFocus";

/** Milliseconds. An old phone draws its lines late. What is drawn later only comes into sight. */
const patience = 3000;

/** Whoever opens a link of this list by keyboard or with a screen reader goes on at it when they come back. */
export function useLeftLink(list: RefObject<HTMLElement | null>): void {
  const left = usePlaceHere<string>("left link");
  useEffect(() => {
    const place = list.current!;
    const { found } = left;
    const goOn = () => {
      const link = found && place.querySelector<HTMLElement>(`a[href="${found}"]`);
      if (!link) return;
      observer.disconnect();
      takeLostFocus(link);
    };
    const observer = new MutationObserver(goOn);
    observer.observe(place, { childList: true, subtree: true });
    const timer = setTimeout(() => observer.disconnect(), patience);
    goOn();
    // Only mice and fingers count their clicks.
    const keep = ({ detail, target }: MouseEvent) => {
      const link = detail > 0 ? null : (target as Element).closest("a");
      left.keep(link?.getAttribute("href") ?? undefined);
    };
    place.addEventListener("click", keep);
    return () => {
      clearTimeout(timer);
      observer.disconnect();
      place.removeEventListener("click", keep);
    };
  }, [list, left]);
}
