import { useCallback, useRef } from "react";

/** Where somebody left a day for one of its tasks or entries: in pixels, and at which of its buttons. */
let left: { date: string; top: number; pressed: number } | undefined;

/** The note above the sections comes and goes with its own. */
const buttonsIn = (list: Element) => [
  ...list.querySelectorAll<HTMLElement>("section :is(button, [role=button])"),
];

/** Whoever comes back from a task or an entry goes on where they were in the day's list. */
export function useDayPlace(date: string) {
  const shown = useRef<HTMLElement>(null);
  const list = useCallback(
    (element: HTMLElement | null) => {
      shown.current = element;
      if (!element) return;
      if (left?.date === date) {
        element.scrollTop = left.top;
        buttonsIn(element)[left.pressed]?.focus({ preventScroll: true });
      }
      left = undefined;
    },
    [date],
  );
  const keep = () => {
    const { current } = shown;
    if (!current) return;
    const pressed = buttonsIn(current).indexOf(document.activeElement as HTMLElement);
    left = { date, top: current.scrollTop, pressed };
  };
  return { list, keep };
}
