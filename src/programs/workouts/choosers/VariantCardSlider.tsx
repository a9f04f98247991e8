/*
 * Shows the workouts of one kind as cards of a carousel and makes the device vibrate whenever
 * another card comes to the middle. The cursor is followed here only for that; the choice and the
 * panning are passed on to the caller.
 */
import { useRef } from "react";
import { useIntl } from "react-intl";
import { NativeBridge } from "../../../core/device/NativeBridge";
import CardCarousel from "../../../ui/carousels/CardCarousel";
import type { ContentTask } from "../../content/ContentTask";
import ChooserCard from "./ChooserCard";

type VariantCardSliderProps = {
  options: readonly ContentTask[];
  defaultCursor: number;
  onSelect: (index: number) => void;
  onPan: (isMoving: boolean) => void;
};

const width = 180;

export default function VariantCardSlider({
  options,
  defaultCursor,
  onSelect,
  onPan,
}: VariantCardSliderProps) {
  const { formatMessage } = useIntl();
  // A ref, as a change needs no new rendering. It begins with the opening card, which is therefore
  // not felt.
  const felt = useRef(defaultCursor);
  /** Once a card, however long the finger is on its way. */
  const feel = (cursor: number) => {
    // The cursor runs against the index: of three cards, cursor -1 is card 1 and cursor 1 is card
    // 2. The outer remainder turns the 3 that cursor 0 would give into 0. `options` must not be
    // empty, or the remainder is NaN.
    const card = (options.length - (Math.round(cursor) % options.length)) % options.length;
    if (card !== felt.current) NativeBridge.vibrateHaptic();
    felt.current = card;
  };
  return (
    <CardCarousel
      followsTap
      count={options.length}
      width={width}
      height={220}
      label={formatMessage({ id: "workout.choices", defaultMessage: "Workouts" })}
      defaultCursor={defaultCursor}
      onSelect={onSelect}
      onPan={onPan}
      onUpdateCursor={feel}
      renderCard={(index, place, cursor) => (
        <ChooserCard
          width={width}
          title={options[place]?.title}
          image={options[place]?.previewImage?.url || options[place]?.image?.url}
          distance={index + cursor}
        />
      )}
    />
  );
}
