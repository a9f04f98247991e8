import { useEffect, useRef } from "react";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import CarouselContainer, { type CardRowProps } from "./CarouselContainer";

type DayCarouselTrackProps = CardRowProps & {
  cardCount: number;
  onUpdateCursor?: (index: number) => void;
};

/** The card in the middle; -1 and the count when the row is pulled past its ends. */
export function centredCard(cursor: number, count: number): number {
  if (cursor > 0) return -1;
  if (cursor < 1 - count) return count;
  return -Math.round(cursor) || 0;
}

/** The row of day cards; it tells when another card comes to the middle. */
export default function DayCarouselTrack({ onUpdateCursor, cardCount, ...props }: DayCarouselTrackProps) {
  const index = centredCard(props.cursor, cardCount);
  const tell = useStableCallback(onUpdateCursor);
  const reported = useRef(index);
  useEffect(() => {
    if (reported.current === index) return;
    reported.current = index;
    // The owner may rebuild the row, which must not happen while it is being drawn.
    const timer = setTimeout(() => tell(index));
    return () => clearTimeout(timer);
  }, [index, tell]);
  return <CarouselContainer {...props} trackClassName="day-carousel-track" />;
}
