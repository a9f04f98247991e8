import { type Ref, useSyncExternalStore } from "react";
import { Platform } from "../../core/support/platform/Platform";
import LoadingSpinner from "../loading/LoadingSpinner";
import DayCarouselTrack from "./DayCarouselTrack";
import TouchCarousel, { type CarouselHandle, type RenderCard } from "./TouchCarousel";
import { withMouseAsTouch } from "./withMouseAsTouch";

type SwipeCarouselProps = {
  /** Any value; while it is missing the days are not loaded yet. */
  days?: unknown;
  reset?: boolean;
  /** The card that it begins with; the one in the middle unless given. */
  start?: number;
  renderCard: RenderCard;
  label?: string;
  carousel?: Ref<CarouselHandle>;
  startMoving?: () => void;
  stopMoving?: (index: number) => void;
  /** Gets the day that comes to the middle; -1 and 15 ask for other days. */
  calcUpdate?: (index: number) => void;
};

const Track = withMouseAsTouch(DayCarouselTrack);

function followWindow(listener: () => void): () => void {
  window.addEventListener("resize", listener);
  return () => window.removeEventListener("resize", listener);
}

/** From one card to the next, in px, also once the window gets wider or narrower. */
export const useCardSize = () => useSyncExternalStore(followWindow, SwipeCarousel.cardSize);

/** Fifteen day cards, swiped sideways. */
export default function SwipeCarousel(props: SwipeCarouselProps) {
  const { days, reset, renderCard, label, carousel, startMoving, stopMoving, calcUpdate } = props;
  const { start = Math.ceil(SwipeCarousel.count / 2) } = props;
  const cardSize = useCardSize();
  if (!days || reset) {
    return (
      <div style={{ paddingTop: "30%" }}>
        <LoadingSpinner sending circle size={50} />
      </div>
    );
  }
  return (
    <TouchCarousel
      ref={carousel}
      component={Track}
      cardSize={cardSize}
      cardCount={SwipeCarousel.count}
      defaultCursor={-start}
      renderCard={renderCard}
      label={label}
      onDragStart={startMoving}
      onRest={(_, modIndex) => stopMoving?.(modIndex)}
      onUpdateCursor={calcUpdate}
    />
  );
}

SwipeCarousel.count = 15;
SwipeCarousel.cardSizeMobile = 300;
SwipeCarousel.cardInnerMobile = 290;
SwipeCarousel.cardSizeTablet = 460;
SwipeCarousel.cardInnerTablet = 450;
/** A narrow browser window has room for a phone's cards only. */
SwipeCarousel.isLarge = (): boolean =>
  Platform.isLargeFormat && window.innerWidth >= SwipeCarousel.cardSizeTablet;
SwipeCarousel.cardSize = (): number =>
  SwipeCarousel.isLarge() ? SwipeCarousel.cardSizeTablet : SwipeCarousel.cardSizeMobile;
