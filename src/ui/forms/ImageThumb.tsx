/*
 * Draws a round button with a picture or a symbol in it, and opens the picture enlarged on a
 * click. `useEnlargedImage` supplies both the function that opens it and the element that shows
 * it.
 */
import { ButtonBase } from "@mui/material";
import { useIntl } from "react-intl";
import { ImageSize } from "../../core/support/brand/ImageSize";
import { ImageUrl } from "../../core/support/brand/ImageUrl";
import FaIcon from "../icons/FaIcon";
import FadeInImage from "../media/FadeInImage";
import { useEnlargedImage } from "../media/useEnlargedImage";

type ImageThumbProps = {
  url: string;
  /**
   * Width and height alike. It has to be above 1 to mean pixels, as `sx` reads smaller widths as a
   * share of the parent.
   */
  size: number;
  /** Shows a symbol instead of the picture itself. */
  asSymbol?: boolean;
};

/** A small round picture that opens enlarged. */
export default function ImageThumb({ url, size, asSymbol }: ImageThumbProps) {
  const intl = useIntl();
  const { enlarge, lightBox } = useEnlargedImage();
  // The light box must be rendered for `enlarge` to show anything. It stands beside the button, so
  // a click in it doesn't bubble up to `onClick` and open it again.
  return (
    <>
      <ButtonBase
        aria-label={intl.formatMessage({ id: "field.show-image", defaultMessage: "Show image" })}
        onClick={() => enlarge(url)}
        sx={{ width: size, height: size, borderRadius: "50%", overflow: "hidden", flex: "none" }}
      >
        {asSymbol ? (
          <FaIcon icon="far fa-image" />
        ) : (
          <FadeInImage
            sources={[ImageUrl.getUrl(url, ImageSize.Icon), url]}
            fadeTime={2000}
            style={{ width: "100%", height: "100%", objectFit: "cover" }}
          />
        )}
      </ButtonBase>
      {lightBox}
    </>
  );
}
