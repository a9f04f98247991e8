import type { KeyboardEvent } from "react";
import { isComposing } from "./isComposing";

/**
 * Keys for a region of the screen, as its `onKeyDown`: `onKeys({ "ctrl+enter": run, arrowdown: next })`. They work
 * while the focus is inside. On a Mac, Cmd serves as Ctrl.
 */
export const onKeys = (actions: Partial<Record<string, () => void>>) => (event: KeyboardEvent) => {
  const isControl = event.ctrlKey || event.metaKey;
  const act = actions[`${isControl ? "ctrl+" : ""}${event.key.toLowerCase()}`];
  // Keys of dialogs that were opened from here arrive as well.
  if (!act || isComposing(event) || !event.currentTarget.contains(event.target as Node)) return;
  event.preventDefault();
  act();
};
