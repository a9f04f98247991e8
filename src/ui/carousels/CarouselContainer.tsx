/*
 * Lays the cards out on a track inside a focusable block and shifts the track so that the card at
 * the cursor sits in the middle. It keeps no state: the cursor and the handlers come from its
 * owner, and each new cursor gives a new shift.
 */
import type { CSSProperties, MouseEvent } from "react";
import { say } from "../../locales/say";
import { classNames } from "../layout/classNames";
import { readingSign } from "../layout/readingSign";
import type { CarouselContainerProps } from "./TouchCarousel";
import TouchMoveDiv from "./TouchMoveDiv";

export type CardRowProps = CarouselContainerProps & {
  cardSize: number;
  trackClassName?: string;
  style?: CSSProperties;
  label?: string;
};

/** The row of a carousel's cards, with the current one in the middle. */
export default function CarouselContainer(props: CardRowProps) {
  const { cardSize, padCount, trackClassName, style, label, cursor, children } = props;
  const { onTouchStart, onTouchMove, onTouchEnd, onTouchCancel, onMouseDown, onKeyDown } = props;
  // The track starts at the middle of the row, so it moves back by the cards before the current
  // one and half a card more. With cards of 100 px, 4 padding cards and cursor -1 that is -500 -
  // 50 = -550, the centre of the sixth card drawn.
  const offset = readingSign() * ((cursor - padCount) * cardSize - cardSize / 2);
  return (
    <TouchMoveDiv
      role="group"
      aria-label={label}
      aria-roledescription={say("carousel.role", "carousel")}
      tabIndex={0}
      className="carousel-container"
      style={style}
      onTouchStart={onTouchStart}
      onTouchMove={onTouchMove}
      onTouchEnd={onTouchEnd}
      onTouchCancel={onTouchCancel}
      onMouseDown={onMouseDown as (event: MouseEvent<HTMLDivElement>) => void}
      onKeyDown={onKeyDown}
    >
      <div
        className={classNames("carousel-track", trackClassName)}
        style={{ marginInlineStart: "50%", height: "100%", transform: `translateX(${offset}px)` }}
      >
        {children}
      </div>
    </TouchMoveDiv>
  );
}
