import { useEffect, useRef } from "react";

type Find = () => HTMLElement | null | undefined;

/**
 * Moves the focus once a change has been drawn. Whatever had it may be gone by then, or moved within the page,
 * which takes the focus away too.
 */
export function useNextFocus(): (find: Find) => void {
  const next = useRef<Find>(undefined);
  useEffect(() => {
    const find = next.current;
    next.current = undefined;
    find?.()?.focus();
  });
  return (find) => {
    next.current = find;
  };
}
