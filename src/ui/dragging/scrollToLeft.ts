const scrolls = (element: Element) =>
  element.scrollWidth > element.clientWidth && /auto|scroll/.test(getComputedStyle(element).overflowX);

/**
 * Under what is dragged near the left edge of a list that begins at the right: dnd-kit takes it for one that is at its end
 * there. Each step counts as a move, and so brings the next.
 */
export function scrollToLeft({ x, y }: { x: number; y: number }): void {
  const list = document.elementsFromPoint(x, y).find(scrolls);
  if (!list || list.scrollLeft > 0) return;
  const { left, width } = list.getBoundingClientRect();
  const nearness = 1 - (x - left) / (width / 5);
  if (nearness > 0) list.scrollBy(-30 * nearness, 0);
}
