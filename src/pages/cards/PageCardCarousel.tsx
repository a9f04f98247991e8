import type { Dayjs } from "../../core/support/dates/dates";
import CardCarousel from "../../ui/carousels/CardCarousel";
import { useCardSize } from "../../ui/carousels/SwipeCarousel";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import { isOccupied } from "../host/isOccupied";
import { useFollowedLayout } from "../layouts/useFollowedLayout";
import LayoutDayCard from "./LayoutDayCard";

type PageCardCarouselProps = {
  id?: string;
  /** The day of the first card. */
  start: Dayjs;
  /** Hears how many days from the start the card lies that came to rest. */
  onChange: (days: number) => void;
};

/** An endless row of days, each with the page as it is on that day. */
export default function PageCardCarousel({ id, ...props }: PageCardCarouselProps) {
  return id ? <Days key={id} id={id} {...props} /> : null;
}

function Days({ id, start, onChange }: PageCardCarouselProps & { id: string }) {
  const width = useCardSize();
  // What somebody has begun on one of the days waits there for them.
  const { data: layout, edition, error, retry } = useFollowedLayout(id, () => isOccupied(null));
  if (!layout)
    return error ? <LoadFailed error={error} onRetry={retry} /> : <LoadingSpinner sending circle />;
  return (
    <>
      {layout.page?.title && <h1 className="visually-hidden">{layout.page.title}</h1>}
      <CardCarousel
        infinite
        count={3}
        width={width}
        className="my-2"
        style={{ flex: 1, minHeight: 0 }}
        renderCard={(index, _card, cursor, _state, page) => (
          <LayoutDayCard
            key={edition}
            id={id}
            layout={layout}
            day={start.add(page + index, "day")}
            distance={index + cursor}
          />
        )}
        onSelect={(card, page) => onChange(card + page)}
      />
    </>
  );
}
