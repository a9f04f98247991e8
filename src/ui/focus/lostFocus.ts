/**
 * What was pressed is gone, and nobody has gone on elsewhere meanwhile: the focus lies on the page or the dialog around
 * this place.
 */
export const isFocusLost = (place: Element | null): boolean =>
  Boolean(place && document.activeElement?.contains(place));

/** For the `ref` of what comes in the place of what was pressed. Only whoever goes by the focus has lost it. */
export function takeLostFocus(place: HTMLElement | null): void {
  if (isFocusLost(place)) place?.focus({ preventScroll: true });
}
