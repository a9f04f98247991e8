import { type CSSProperties, useSyncExternalStore } from "react";

/** A keyboard is at least as high, in pixels; bars of the browser that come and go are lower. */
const lowestKeyboard = 120;

function listen(listener: () => void): () => void {
  const viewport = window.visualViewport;
  viewport?.addEventListener("resize", listener);
  viewport?.addEventListener("scroll", listener);
  return () => {
    viewport?.removeEventListener("resize", listener);
    viewport?.removeEventListener("scroll", listener);
  };
}

function visibleArea(): string | undefined {
  const { height, offsetTop, scale } = window.visualViewport ?? {};
  const isCovered = height !== undefined && scale === 1 && window.innerHeight - height > lowestKeyboard;
  return isCovered ? `${Math.round(offsetTop!)} ${Math.round(height)}` : undefined;
}

/** Where the browser lays the soft keyboard over the page, the place and height of what is left to see. */
export function useRoomAboveKeyboard(): CSSProperties | undefined {
  const area = useSyncExternalStore(listen, visibleArea);
  if (!area) return undefined;
  const [top, height] = area.split(" ").map(Number);
  return { position: "fixed", inset: `${top}px 0 auto`, height };
}
