import type { CSSProperties } from "react";
import { carouselScale } from "./carouselScale";
import SwipeCarousel from "./SwipeCarousel";

/** How a card looks that lies so many cards from the middle. */
export function cardScale(offset: number): CSSProperties {
  if (SwipeCarousel.isLarge()) return { width: SwipeCarousel.cardInnerTablet, minHeight: 460 };
  const distance = Math.abs(offset);
  return {
    width: SwipeCarousel.cardInnerMobile,
    transform: `scale(${carouselScale(distance)})`,
    zIndex: distance < 0.5 ? 1 : 0,
  };
}
