import { openLayers } from "./openLayers";

/** The buttons that lead through the steps of a form. */
const steps = ".MuiMobileStepper-root";

/** How near two taps follow each other, in milliseconds and pixels. */
const doubleTap = { time: 350, distance: 30 };

/**
 * Many people double-click everything. The second half would close the menu or dialog that the first one has opened,
 * press what lies under the pointer there, or pass over a step that nobody has seen.
 */
export function followDoubleClicks(): void {
  /** What was open when the latest press began, and the one before: a select opens its list before its press ends. */
  let open: Element[] = [];
  let known: Element[] = [];
  let firstTap: PointerEvent | undefined;
  let isSecondTap = false;

  const begin = (event: PointerEvent) => {
    known = open;
    open = openLayers();
    // Browsers count the clicks of a mouse, as its owner has set it, but not all count those of a finger.
    isSecondTap =
      event.pointerType === "touch" &&
      firstTap !== undefined &&
      event.timeStamp - firstTap.timeStamp < doubleTap.time &&
      Math.hypot(event.clientX - firstTap.clientX, event.clientY - firstTap.clientY) < doubleTap.distance;
    firstTap = isSecondTap ? undefined : event;
  };
  const follow = (event: MouseEvent) => {
    // Keys, screen readers and the client itself press once.
    if (event.detail === 0) return;
    const isSecond = event.detail === 2 || isSecondTap;
    isSecondTap = false;
    if (!isSecond) return;
    const target = event.target as Element;
    const isInNew = openLayers().some((layer) => layer.contains(target) && !known.includes(layer));
    if (!isInNew && !target.closest(steps)) return;
    event.preventDefault();
    event.stopPropagation();
  };
  window.addEventListener("pointerdown", begin, { capture: true });
  window.addEventListener("click", follow, { capture: true });
}
