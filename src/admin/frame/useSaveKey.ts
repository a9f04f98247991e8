import { useEffect } from "react";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { isSaveKey } from "../../ui/keyboard/saveByKey";

/** Ctrl+S, on a Mac Cmd+S, wherever the focus is but in a dialog. Parts that save by themselves come first. */
export function useSaveKey(save: () => void): void {
  const act = useStableCallback(save);
  useEffect(() => {
    const handleKey = (event: KeyboardEvent) => {
      const isInDialog = (event.target as Element).closest('[role="dialog"]');
      if (!isSaveKey(event) || isInDialog || event.defaultPrevented) return;
      event.preventDefault();
      act();
    };
    document.addEventListener("keydown", handleKey);
    return () => document.removeEventListener("keydown", handleKey);
  }, [act]);
}
