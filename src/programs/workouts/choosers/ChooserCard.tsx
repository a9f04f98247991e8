import ImagePreview from "../../../ui/media/ImagePreview";
import "./choosers.css";

type ChooserCardProps = { title?: string; image?: string; width: number; distance: number };

/** A card of a carousel; the one in the middle is the largest. */
export default function ChooserCard({ title, image, width, distance }: ChooserCardProps) {
  return (
    <div
      className="chooser-card"
      style={{ width, transform: `scale(${Math.max(1 - Math.abs(0.3 * distance), 0)})` }}
    >
      <ImagePreview url={image} round />
      <span>
        <bdi>{title}</bdi>
      </span>
    </div>
  );
}
