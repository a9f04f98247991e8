import type { ReactNode } from "react";

/**
 * Keeps clicks from the card around: playing a video is no tap on its card. React also hands it the clicks in
 * dialogs that were opened from here.
 */
export default function OwnClicks({ children }: { children: ReactNode }) {
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: there is nothing to operate here
    <div role="presentation" style={{ display: "contents" }} onClick={(event) => event.stopPropagation()}>
      {children}
    </div>
  );
}
