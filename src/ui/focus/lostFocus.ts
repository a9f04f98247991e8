/**
 * What was pressed is gone, and nobody has gone on elsewhere meanwhile: the focus lies on the page or the dialog around
 * this place.
 */
export const isFocusLost = (place: Node | null): boolean =>
  Boolean(place && document.activeElement?.contains(place));

/** Headings, sections and texts can't have the focus by themselves. */
export function focusHere(place: HTMLElement): void {
  if (place.tabIndex < 0) place.tabIndex = -1;
  place.focus({ preventScroll: true });
}

/** For the `ref` of what comes in the place of what was pressed. Only whoever goes by the focus has lost it. */
export function takeLostFocus(place: HTMLElement | null): void {
  if (place && isFocusLost(place)) focusHere(place);
}
