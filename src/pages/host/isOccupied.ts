import { openLayers } from "../../ui/dialogs/openLayers";

/** Players and card forms of other makers are frames. */
const field = ".layout-page :is(input, textarea, [contenteditable], iframe)";

/** Whoever came only just now, as after a sleep, has begun nothing yet. */
const arrival = 60_000;
const longestRest = 5 * 60_000;

/** The latest time in which somebody pressed, typed or scrolled without a long rest. */
let stay = { from: 0, to: 0 };

function goOn(): void {
  const now = Date.now();
  stay = { from: now - stay.to < longestRest ? stay.from : now, to: now };
}
for (const touch of ["pointerdown", "keydown", "wheel"]) {
  document.addEventListener(touch, goOn, { capture: true, passive: true });
}

const isSomebodyHere = () => stay.to - stay.from > arrival && Date.now() - stay.to < longestRest;

const isPlaying = () =>
  [...document.querySelectorAll<HTMLMediaElement>("video, audio")].some(({ paused }) => !paused);

/**
 * Whether somebody reads, writes or watches something in a page, or has a dialog open over it, which may be its own.
 * `part` is one of the page's.
 */
export function isOccupied(part: Node | null): boolean {
  const topmost = openLayers().at(-1);
  const isBelow = topmost !== undefined && !topmost.contains(part);
  const isWriting = document.activeElement?.matches(field) === true;
  return isBelow || isWriting || isSomebodyHere() || isPlaying();
}
