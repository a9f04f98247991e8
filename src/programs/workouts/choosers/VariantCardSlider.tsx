import { NativeBridge } from "../../../core/device/NativeBridge";
import CardCarousel from "../../../ui/components/CardCarousel";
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
  return (
    <CardCarousel
      count={options.length}
      width={width}
      height={220}
      label="Workouts"
      defaultCursor={defaultCursor}
      onSelect={onSelect}
      onPan={onPan}
      onUpdateCursor={() => NativeBridge.vibrateHaptic()}
      renderCard={(index, place, cursor) => (
        <ChooserCard
          width={width}
          title={options[place]?.title}
          image={options[place]?.previewImage?.url}
          distance={index + cursor}
        />
      )}
    />
  );
}
