const shrinkPerCard = 0.12;
const mostShrink = 0.4;

/** How large a card is drawn that lies so many cards from the middle. */
export function carouselScale(distance: number): number {
  const shrink = shrinkPerCard * distance;
  return shrink < mostShrink ? 1 - shrink : 1;
}
