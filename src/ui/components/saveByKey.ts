import type { KeyboardEvent } from "react";

/** Ctrl+S, on a Mac Cmd+S, saves for as long as the focus is inside the element that listens. */
export const saveByKey = (save: () => void) => (event: KeyboardEvent) => {
  const isSave = event.key.toLowerCase() === "s" && (event.ctrlKey || event.metaKey);
  // Keys of dialogs that were opened from here arrive as well.
  if (!isSave || !event.currentTarget.contains(event.target as Node)) return;
  event.preventDefault();
  save();
};
