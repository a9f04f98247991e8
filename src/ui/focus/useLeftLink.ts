import { type RefObject, useEffect } from "react";
import { usePlaceHere } from "../layout/usePlaceHere";
import { takeLostFocus } from "./lostFocus";

/** Milliseconds. An old phone draws its lines late. What is drawn later only comes into sight. */
const patience = 3000;

/**
 * Whoever opens a link of this list by keyboard or with a screen reader goes on at it when they come back, or at the next
 * one if it has left the list.
 */
export function useLeftLink(list: RefObject<HTMLElement | null>): void {
  const left = usePlaceHere<string[]>("left link");
  useEffect(() => {
    const place = list.current!;
    const { found } = left;
    let taken: HTMLElement | undefined;
    const goOn = () => {
      const link = found?.map((href) => place.querySelector<HTMLElement>(`a[href="${href}"]`)).find(Boolean);
      if (!link || link === taken) return;
      // A long list draws its top row first, and may take it out again: that can be the next one, or this one.
      if (taken === document.activeElement) taken?.blur();
      takeLostFocus(link);
      taken = link;
    };
    const observer = new MutationObserver(goOn);
    observer.observe(place, { childList: true, subtree: true });
    const timer = setTimeout(() => observer.disconnect(), patience);
    goOn();
    // Only mice and fingers count their clicks.
    const keep = ({ detail, target }: MouseEvent) => {
      const links = [...place.querySelectorAll("a")];
      const at = links.findIndex((link) => link.contains(target as Element));
      const pressed = detail > 0 || at < 0 ? undefined : links.slice(at, at + 2);
      left.keep(pressed?.map((link) => link.getAttribute("href")!));
    };
    place.addEventListener("click", keep);
    return () => {
      clearTimeout(timer);
      observer.disconnect();
      place.removeEventListener("click", keep);
    };
  }, [list, left]);
}
