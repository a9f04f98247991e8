import type { CSSProperties } from "react";
import { useVisibleArea } from "../../ui/layout/useVisibleArea";

/** A keyboard is at least as high, in pixels; bars of the browser that come and go are lower. */
const lowestKeyboard = 120;

/** Where the browser lays the soft keyboard over the page, the place and height of what is left to see. */
export function useRoomAboveKeyboard(): CSSProperties | undefined {
  const area = useVisibleArea();
  if (!area || window.innerHeight - area.height <= lowestKeyboard) return undefined;
  return { position: "fixed", inset: `${area.top}px 0 auto`, height: area.height };
}
