import { openLayers } from "./openLayers";

/** The buttons that lead through the steps of a form, and the one that adds a record in the console. */
const steps = ".MuiMobileStepper-root, .create-button";

/** What somebody meant to press. Its picture can be another one afterwards. */
const controls = "button, a, label, [role]:not([role=img])";

/** How near two taps follow each other, in milliseconds and pixels. */
const doubleTap = { time: 350, distance: 30 };

/** A select opens its list before its press ends. */
type Press = { openAtStart: Element[]; control: Element | null };

/**
 * Many people double-click everything. The second half would close the menu or dialog that the first one has opened,
 * press what lies under the pointer there, pass over a step or a record that nobody has seen, or hit what came in the
 * place of the button that the first one pressed.
 */
export function followDoubleClicks(): void {
  let latest: Press | undefined;
  let former: Press | undefined;
  let firstTap: PointerEvent | undefined;
  let isSecondTap = false;

  const begin = (event: PointerEvent) => {
    former = latest;
    latest = { openAtStart: openLayers(), control: (event.target as Element).closest(controls) };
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
    const isInNew = openLayers().some(
      (layer) => layer.contains(target) && !former?.openAtStart.includes(layer),
    );
    const isInItsPlace = former?.control?.isConnected === false;
    if (!isInNew && !isInItsPlace && !target.closest(steps)) return;
    event.preventDefault();
    event.stopPropagation();
  };
  window.addEventListener("pointerdown", begin, { capture: true });
  window.addEventListener("click", follow, { capture: true });
}
