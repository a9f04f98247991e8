/** Milliseconds in which a thumb that is out of breath hits twice. */
const doubleTapTime = 350;

let lastTap = Number.NEGATIVE_INFINITY;

/**
 * Whether a tap belongs to the one before. That may have brought another screen, whose button it doesn't mean. Somebody
 * who moves hits farther apart than all other screens expect (`doubleClicks.ts`).
 */
export function isSecondTap(): boolean {
  const now = performance.now();
  if (now - lastTap < doubleTapTime) return true;
  lastTap = now;
  return false;
}
