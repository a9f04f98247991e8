import { type ReactNode, useSyncExternalStore } from "react";
import { createPortal } from "react-dom";
import { followLayers, openLayers } from "../dialogs/openLayers";

const topmostDialog = () => openLayers().at(-1)?.querySelector(".MuiDialog-container");

/** Stands in the topmost dialog: that keeps the keyboard and screen readers to what it holds. */
export default function OverDialogs({ children }: { children: ReactNode }) {
  const dialog = useSyncExternalStore(followLayers, topmostDialog);
  return dialog ? createPortal(children, dialog) : children;
}
