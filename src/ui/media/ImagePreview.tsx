import { type CSSProperties, useState } from "react";
import { ImageSize } from "../../core/support/brand/ImageSize";
import { ImageUrl } from "../../core/support/brand/ImageUrl";
import { classNames } from "../layout/classNames";
import FadeInImage from "./FadeInImage";

type ImagePreviewProps = {
  url?: string | null;
  opts?: { wide?: boolean; full?: boolean; square?: boolean };
  className?: string;
  style?: CSSProperties;
  round?: boolean;
  /** Called when the image is on screen. */
  notify?: () => void;
  alt?: string;
};

function classFromOpts({ wide, full, square }: NonNullable<ImagePreviewProps["opts"]>): string {
  if (wide) return "imagePreviewWide";
  if (full) return "imagePreviewFull";
  return square ? "imagePreviewSquare rounded" : "imageFull";
}

export default function ImagePreview({
  url,
  opts = {},
  className,
  style,
  round,
  notify,
  alt,
}: ImagePreviewProps) {
  // While the next picture is being chosen the last one stays.
  const [shown, setShown] = useState(url);
  if (url && url !== shown) setShown(url);
  return (
    <div className={classNames(classFromOpts(opts), className)} style={style}>
      {shown && (
        <FadeInImage
          alt={alt}
          sources={[ImageUrl.getUrl(shown, ImageSize.Mobile), shown]}
          style={{ ...(round && { borderRadius: "50%" }), ...style }}
          onLoad={() => setTimeout(() => notify?.())}
        />
      )}
    </div>
  );
}
