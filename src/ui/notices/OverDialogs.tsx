import { type ReactNode, useLayoutEffect, useRef, useState, useSyncExternalStore } from "react";
import { createPortal } from "react-dom";
import { followLayers, openLayers } from "../dialogs/openLayers";

const topmostDialog = () => openLayers().at(-1)?.querySelector(".MuiDialog-container");

/** Stands in the topmost dialog: that keeps the keyboard and screen readers to what it holds. */
export default function OverDialogs({ children }: { children: ReactNode }) {
  const dialog = useSyncExternalStore(followLayers, topmostDialog);
  const home = useRef<HTMLDivElement>(null);
  // It moves as a whole: drawn anew, a notice would begin its time again with each dialog.
  const [place] = useState(() => document.createElement("div"));
  useLayoutEffect(() => (dialog ?? home.current)?.append(place), [dialog, place]);
  return (
    <>
      <div ref={home} />
      {createPortal(children, place)}
    </>
  );
}
