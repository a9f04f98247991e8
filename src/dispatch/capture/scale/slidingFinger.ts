import type { PointerEvent as ReactPointerEvent } from "react";

/** How far a finger goes, in pixels, before it shows whether it slides or scrolls. */
const restingDistance = 5;

/** What scrolled last, and when. While it coasts, it tells so with each frame. */
let scrolled: Event | undefined;
document.addEventListener("scroll", (event) => (scrolled = event), { capture: true, passive: true });

/** Whether a finger comes down on a page that still coasts, which then stops. */
const stopsPage = ({ target, timeStamp }: PointerEvent): boolean =>
  scrolled !== undefined &&
  timeStamp - scrolled.timeStamp < 100 &&
  (scrolled.target as Node).contains(target as Node);

/**
 * Handlers for the block around a slider. A finger that comes down there may only want to scroll the page: the slider
 * gets it once it moves along the line or is lifted, and never learns of one that scrolls the page or stops it.
 */
export function slidingFinger() {
  let press: PointerEvent | undefined;
  let isStop = false;

  function handOver(finger: PointerEvent): void {
    const held = press;
    if (held?.pointerId !== finger.pointerId) return;
    press = undefined;
    held.target?.dispatchEvent(new PointerEvent("pointerdown", held));
  }

  return {
    onPointerDownCapture(event: ReactPointerEvent) {
      press = event.pointerType === "touch" && event.isTrusted ? event.nativeEvent : undefined;
      if (!press) return;
      isStop = stopsPage(press);
      // The slider leaves such a press alone.
      event.preventDefault();
    },
    onPointerMove({ nativeEvent }: ReactPointerEvent) {
      if (!press) return;
      const aside = Math.abs(nativeEvent.clientX - press.clientX);
      if (aside >= restingDistance && aside > Math.abs(nativeEvent.clientY - press.clientY))
        handOver(nativeEvent);
    },
    onPointerUp({ nativeEvent }: ReactPointerEvent) {
      if (!isStop) handOver(nativeEvent);
    },
    onTouchMove(event: TouchEvent) {
      // Safari would scroll the page as soon as a finger that slides strays from the line.
      if (!press) event.preventDefault();
    },
  };
}
