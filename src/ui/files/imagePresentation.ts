import type { SxProps, Theme } from "@mui/material/styles";
import type { CSSProperties } from "react";
import type { AttachmentImageOptions } from "./AttachmentImage";

type Presentation = {
  box: SxProps<Theme>;
  image: CSSProperties;
  /** Height of the box until the picture is there. */
  waitingHeight: number;
};

const cover: CSSProperties = { display: "block", width: "100%", height: "100%", objectFit: "cover" };
const frame = { display: "block", flex: "none", overflow: "hidden" } as const;
/** Keeps a wide picture on one screen, together with what is written about it. */
const wideHeight = {
  maxHeight: 280,
  "@media (min-width: 375px)": { maxHeight: 380 },
  "@media (min-width: 600px)": { maxHeight: 600 },
};

/** How large a picture is shown, and in which shape. */
export function imagePresentation(kind: string, opts: AttachmentImageOptions): Presentation {
  if ((kind === "gif" || kind === "webp") && !opts.circle) {
    return {
      box: { ...frame, minHeight: 40, mx: "auto", textAlign: "center" },
      // Cards give it a shape of their own, as they do to photos.
      image: { maxWidth: "100%", maxHeight: 600, objectFit: "cover", verticalAlign: "top" },
      waitingHeight: 40,
    };
  }
  if (opts.wide) {
    return {
      box: { ...frame, width: "100%", ...wideHeight, "& img": wideHeight },
      image: { ...cover, height: "auto" },
      waitingHeight: 300,
    };
  }
  if (opts.full) {
    return {
      box: { ...frame, width: "100%", minHeight: 20 },
      image: { ...cover, height: "auto" },
      waitingHeight: 300,
    };
  }
  if (opts.square) return fixed(100, 100, "10px");
  if (opts.circle) return fixed(88, 88, "50%");
  return fixed(180, 120);
}

function fixed(width: number, height: number, borderRadius?: string): Presentation {
  return { box: { ...frame, width, height, borderRadius }, image: cover, waitingHeight: height };
}
