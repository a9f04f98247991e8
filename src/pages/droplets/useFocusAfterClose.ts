import { type RefObject, useEffect, useRef } from "react";
import { isFocusLost } from "../../ui/focus/lostFocus";

/** A row that closes takes the focus with it. It goes on to the row named last, or to the button that adds one. */
export function useFocusAfterClose(table: RefObject<HTMLElement | null>): (rowId?: string) => void {
  const next = useRef<string>(undefined);
  useEffect(() => {
    if (next.current === undefined || !isFocusLost(table.current)) return;
    const find = (selector: string) => table.current?.querySelector<HTMLElement>(selector);
    (find(`[data-row="${CSS.escape(next.current)}"]`) ?? find("[data-add]"))?.focus();
    next.current = undefined;
  });
  return (rowId = "") => {
    next.current = rowId;
  };
}
