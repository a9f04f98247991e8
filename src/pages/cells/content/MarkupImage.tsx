import type { CSSProperties } from "react";
import type { CellProps } from "../CellProps";
import { cssSize } from "./cssSize";

type ImageSettings = {
  image?: {
    url?: string;
    height?: string | number;
    width?: string | number;
    align?: "left" | "center" | "right" | (string & {});
    styles?: CSSProperties;
  };
};

const sides: Record<string, CSSProperties["textAlign"]> = { right: "end", center: "center" };

export default function MarkupImage({ cell: { image } }: CellProps<ImageSettings>) {
  if (!image?.url) return null;
  const { url, width, align = "", styles } = image;
  const height = cssSize(image.height);
  return (
    <div style={{ minHeight: height, textAlign: sides[align] ?? "start", ...styles }}>
      <img src={url} alt="diagram" style={{ height, width, maxWidth: "100%" }} />
    </div>
  );
}
