import { type ReactNode, useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { ImageSize } from "../../core/support/ImageSize";
import { ImageUrl } from "../../core/support/ImageUrl";
import { Platform } from "../../core/support/Platform";
import Lightbox from "./Lightbox";

/**
 * Shows a picture enlarged: in the shell's photo viewer, elsewhere in a light box. The caller places `viewer`
 * anywhere in what it draws.
 */
export function useImageViewer(): { show: (url: string) => void; viewer: ReactNode } {
  const [enlarged, setEnlarged] = useState<string>();

  const show = (url: string) => {
    if (Platform.isNative) NativeBridge.displayPhoto(ImageUrl.getUrl(url, ImageSize.Large));
    else setEnlarged(url);
  };

  const viewer = enlarged && (
    <Lightbox
      sources={[ImageUrl.getUrl(enlarged, ImageSize.Large), enlarged]}
      close={() => setEnlarged(undefined)}
    />
  );
  return { show, viewer };
}
