import { lazy, type ReactNode, Suspense, useState } from "react";
import { NativeBridge } from "../../core/device/NativeBridge";
import { Platform } from "../../core/support/platform/Platform";
import OwnClicks from "../files/OwnClicks";
import { retriable } from "../loading/retriable";

const LightBox = lazy(retriable(() => import("./LightBox")));

/** Shows a picture enlarged: in the shell's photo viewer, elsewhere in a light box that the caller draws. */
export function useEnlargedImage(): { enlarge: (src: string, alt?: string) => void; lightBox: ReactNode } {
  const [image, setImage] = useState<{ src: string; alt?: string }>();
  return {
    enlarge(src, alt) {
      // What only the page has, as a photo on its way, the shell can't read.
      if (Platform.isNative && !src.startsWith("blob:")) NativeBridge.displayPhoto(src);
      else setImage({ src, alt });
    },
    lightBox: image && (
      <OwnClicks>
        <Suspense>
          <LightBox {...image} onClose={() => setImage(undefined)} />
        </Suspense>
      </OwnClicks>
    ),
  };
}
