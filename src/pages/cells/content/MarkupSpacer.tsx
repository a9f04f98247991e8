import type { CSSProperties } from "react";
import type { CellProps } from "../CellProps";
import { withInk } from "../withInk";
import { cssSize } from "./cssSize";
import "./content.css";

type SpacerSettings = { spacer?: CSSProperties };

/** A band between parts of a page. */
export default function MarkupSpacer({ cell: { title, spacer } }: CellProps<SpacerSettings>) {
  return (
    <div className="spacer-cell" style={spacer && withInk({ ...spacer, height: cssSize(spacer.height) })}>
      {title && <h2>{title}</h2>}
    </div>
  );
}
