import { type CSSProperties, type ReactNode, useRef, useState } from "react";
import CarouselContainer from "./CarouselContainer";
import TouchCarousel, { type CarouselHandle, type CarouselState, type RenderCard } from "./TouchCarousel";
import { withMouseAsTouch } from "./withMouseAsTouch";

type CardCarouselProps = {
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
  /** Three cards stand for an endless row: the position is the sum of card and page. */
  infinite?: boolean;
  /** A tap on a card brings it to the middle. */
  followsTap?: boolean;
  label?: string;
};

/** Cards drawn again on each side. One that is alone stands alone. */
const padCountFor = (count: number) => (count > 1 ? 4 : 0);
const Row = withMouseAsTouch(CarouselContainer);

export default function CardCarousel(props: CardCarouselProps) {
  const {
    count,
    width,
    height,
    style,
    className,
    defaultCursor = 0,
    renderCard,
    infinite,
    followsTap,
    label,
  } = props;
  const { onSelect, onPan, onUpdateCursor } = props;
  const padCount = padCountFor(count);
  const isEndless = infinite === true && count === 3;
  const [page, setPage] = useState(isEndless ? defaultCursor - 1 : 0);
  const carousel = useRef<CarouselHandle>(null);

  const rest = (index: number, modIndex: number) => {
    onPan?.(false);
    if (!isEndless) {
      onSelect?.(modIndex, page);
      return;
    }
    // The row moves on unseen, so that the middle card shows the position and both neighbours are there.
    const middlePage = index + page - 1;
    setPage(middlePage);
    carousel.current?.modAs(-1);
    onSelect?.(1, middlePage);
  };

  const drawCard: RenderCard = (index, ...place) => {
    const card = renderCard(index, ...place, page);
    if (!followsTap) return card;
    return (
      // biome-ignore lint/a11y/useKeyWithClickEvents: the row does the same from the keyboard
      // biome-ignore lint/a11y/noStaticElementInteractions: see above
      <div onClick={() => carousel.current?.go(-index)}>{card}</div>
    );
  };

  return (
    <div className={className} style={{ height, ...style }}>
      <TouchCarousel
        ref={carousel}
        component={Row}
        cardSize={width}
        cardCount={count}
        cardPadCount={padCount}
        loop={padCount > 0}
        defaultCursor={isEndless ? -1 : -defaultCursor || 0}
        style={{ height: "100%" }}
        label={label}
        keyOffset={page}
        renderCard={drawCard}
        onCursor={onUpdateCursor}
        onRest={rest}
        onDragStart={() => onPan?.(true)}
      />
    </div>
  );
}
