/*
 * Draws a button that enters or leaves full screen. The state is read from the document, so
 * leaving by the Escape key changes the icon too.
 */
import { useSyncExternalStore } from "react";
import { roomTexts } from "./roomTexts";
import ToolButton from "./ToolButton";

export default function FullScreenButton() {
  const isFull = useSyncExternalStore(subscribe, () => Boolean(document.fullscreenElement));
  // Comes after the hook, which must run at each drawing.
  if (!document.fullscreenEnabled) return null;
  const toggle = () => (isFull ? document.exitFullscreen() : document.documentElement.requestFullscreen());
  return (
    <ToolButton
      text={roomTexts.fullScreen}
      icon={isFull ? "fas fa-compress" : "fas fa-expand"}
      // The browser may refuse, and then all stays as it is.
      onClick={() => void toggle().catch(() => {})}
    />
  );
}

/**
 * Kept outside the component: a new function at each drawing would subscribe anew.
 */
function subscribe(listener: () => void): () => void {
  document.addEventListener("fullscreenchange", listener);
  return () => document.removeEventListener("fullscreenchange", listener);
}
