import { type MouseEvent, useEffect, useRef } from "react";

/** Where lists and tables show what was found. The entries of menus have roles. */
const findings = "li:not([role]), td, [data-item-index]";

/**
 * What stands in a search was meant for the last one: once somebody has pressed something in a list, or comes back to a
 * search that they left, the next name takes its place.
 */
export function useNextSearch(text?: string | null) {
  const field = useRef<HTMLInputElement>(null);
  const hasFound = useRef(Boolean(text));
  const markLast = () => {
    if (hasFound.current) field.current?.select();
    hasFound.current = false;
  };

  useEffect(() => {
    const follow = ({ target }: Event) => {
      const finding = (target as Element).closest(findings);
      // The search may stand in a list itself.
      if (!finding || finding.contains(field.current)) return;
      // Under a finger the cursor stays in the field.
      if (document.activeElement === field.current) field.current?.select();
      else hasFound.current = true;
    };
    document.addEventListener("click", follow, { capture: true });
    return () => document.removeEventListener("click", follow, { capture: true });
  }, []);

  /** Safari puts the caret where the press was after the focus has come, and would take the mark away. */
  const markByPress = ({ currentTarget: input }: MouseEvent<HTMLInputElement>) => {
    if (!hasFound.current || input === document.activeElement) return;
    hasFound.current = false;
    const mark = () => input.selectionStart === input.selectionEnd && input.select();
    input.addEventListener("click", mark, { once: true });
  };
  return { field, onFocus: markLast, onMouseDown: markByPress };
}
