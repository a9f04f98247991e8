/*
 * Shows exercise pages as cards of a carousel, each with its title and small picture. Positions
 * are all that goes back and forth: `onSelect` reports an index into `pages`, so the caller has to
 * look it up in the same list.
 */
import { useIntl } from "react-intl";
import { Platform } from "../../../core/support/platform/Platform";
import CardCarousel from "../../../ui/carousels/CardCarousel";
import { imagesOf, textOf } from "../ExerciseDocument";
import type { ExercisePage } from "../exercisePages";
import ChooserCard from "./ChooserCard";

type ExerciseCardSliderProps = {
  pages: readonly ExercisePage[];
  defaultCursor: number;
  onSelect: (index: number) => void;
};

const width = 220;

export default function ExerciseCardSlider({ pages, defaultCursor, onSelect }: ExerciseCardSliderProps) {
  const { formatMessage } = useIntl();
  // On a large format each distance is 0, so the cards keep their full size. Elsewhere a card one
  // place from the middle is scaled to 0.7.
  return (
    <CardCarousel
      followsTap
      count={pages.length}
      width={width}
      height={260}
      label={formatMessage({ id: "workout.exercises", defaultMessage: "Exercises" })}
      defaultCursor={defaultCursor}
      onSelect={onSelect}
      renderCard={(index, place, cursor) => (
        <ChooserCard
          width={width}
          title={textOf(pages[place]?.page)?.title}
          image={imagesOf(pages[place]?.page)?.previewImage?.url}
          distance={Platform.isLargeFormat ? 0 : index + cursor}
        />
      )}
    />
  );
}
