import { useEffect, useRef } from "react";

type Find = () => HTMLElement | null | undefined;

/**
 * Moves the focus once a change has been drawn. Whatever had it may be gone by then, or moved within the page,
 * which takes the focus away too.
 */
export function useNextFocus(): (find: Find, options?: FocusOptions) => void {
  const next = useRef<[Find, FocusOptions?]>(undefined);
  useEffect(() => {
    const [find, options] = next.current ?? [];
    next.current = undefined;
    find?.()?.focus(options);
  });
  return (find, options) => {
    next.current = [find, options];
  };
}
