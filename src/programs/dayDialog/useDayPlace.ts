import { useCallback, useRef } from "react";

/** Where somebody left a day for one of its tasks or entries, in pixels. */
let left: { date: string; top: number } | undefined;

/** Whoever comes back from a task or an entry goes on where they were in the day's list. */
export function useDayPlace(date: string) {
  const shown = useRef<HTMLElement>(null);
  const list = useCallback(
    (element: HTMLElement | null) => {
      shown.current = element;
      if (!element) return;
      if (left?.date === date) element.scrollTop = left.top;
      left = undefined;
    },
    [date],
  );
  const keep = () => {
    left = { date, top: shown.current?.scrollTop ?? 0 };
  };
  return { list, keep };
}
