/*
 * Shows a looping row of cards on top of `TouchCarousel` and passes its events on to the owner.
 * Cursors run negative: card 2 sits at cursor -2. With `infinite`, a press triggers the debounced
 * `rebase`, which trades an outer card for the middle one and changes `page` to match, so
 * `renderCard` must draw from card and page together.
 */
import { type CSSProperties, type ReactNode, useEffect, useMemo, useRef, useState } from "react";
import { debounce } from "../../core/support/debounce";
import CarouselContainer from "./CarouselContainer";
import TouchCarousel, { type CarouselHandle, type CarouselState } from "./TouchCarousel";
import { withMouseAsTouch } from "./withMouseAsTouch";

export type CardCarouselProps = {
  count: number;
  /** From one card to the next, in px. */
  width: number;
  height?: number | string;
  style?: CSSProperties;
  className?: string;
  /** Index of the card shown first. */
  defaultCursor?: number;
  renderCard: (
    index: number,
    modIndex: number,
    cursor: number,
    carouselState: CarouselState,
    page: number,
  ) => ReactNode;
  onSelect?: (modIndex: number, page: number) => void;
  onPan?: (isMoving: boolean) => void;
  onUpdateCursor?: (cursor: number) => void;
  /** Three cards stand for an endless row: card and page together tell the position. */
  infinite?: boolean;
  label?: string;
};

const padCount = 4;
/**
 * Made once, outside the component: a new component type on each render would make React mount the
 * row afresh.
 */
const Row = withMouseAsTouch(CarouselContainer);

export default function CardCarousel(props: CardCarouselProps) {
  const { count, width, height, style, className, defaultCursor = 0, renderCard, infinite, label } = props;
  const { onSelect, onPan, onUpdateCursor } = props;
  const [page, setPage] = useState(0);
  const carousel = useRef<CarouselHandle>(null);
  const cursorSeen = useRef<number>(undefined);

  // On the first and the last card the row moves on by one, unseen, and shows the middle card again.
  const rebase = useMemo(
    () =>
      debounce(() => {
        const cursor = carousel.current?.getCursor();
        // The middle card, -1, needs no move, and a missing carousel gives undefined and ends here
        // too.
        if (cursor !== 0 && cursor !== -2) return;
        // Cursor 0 gives page - 1, and cursor -2 gives page + 2 - 1, one page on.
        setPage((page) => page - cursor - 1);
        carousel.current?.modAs(-1);
      }, 200),
    [],
  );
  // Hands `cancel` to React as the cleanup, so that no waiting call outlives the component.
  useEffect(() => rebase.cancel, [rebase]);

  return (
    <div className={className} style={{ height, ...style }}>
      <TouchCarousel
        ref={carousel}
        component={Row}
        cardSize={width}
        cardCount={count}
        cardPadCount={padCount}
        padCount={padCount}
        loop
        defaultCursor={-defaultCursor || 0}
        style={{ height: "100%" }}
        label={label}
        renderCard={(index, modIndex, cursor, state) => {
          // Rendering asks for several cards at the same cursor; the ref lets just the first of
          // them report it.
          if (cursorSeen.current !== cursor) {
            cursorSeen.current = cursor;
            // This runs while rendering, when the owner must not set state, so the report waits
            // for a microtask.
            if (onUpdateCursor) queueMicrotask(() => onUpdateCursor(cursor));
          }
          return renderCard(index, modIndex, cursor, state, page);
        }}
        onRest={(_, modIndex) => {
          // The end of the movement is told before the selection.
          onPan?.(false);
          onSelect?.(modIndex, page);
        }}
        onDragStart={() => onPan?.(true)}
        onPress={infinite === true ? rebase : undefined}
      />
    </div>
  );
}
