import { useState } from "react";
import { cellKinds } from "../cells/cellKinds";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import LayoutDocumentView from "../host/LayoutDocumentView";
import type { LayoutDocument } from "../LayoutDocument";
import { galleryDispatches } from "./galleryDispatches";

const samples = Object.entries(cellKinds).flatMap(([tile, kind]): MarkupCellConfig[] =>
  kind === "later" ? [{ tile }] : kind.samples.map((sample) => ({ ...sample, tile })),
);
const layout: LayoutDocument = { rows: [{ cols: samples }] };

/** Every kind of cell on one page, with data of its own. */
export default function CellGallery() {
  const [today] = useState(() => new Date());
  return (
    <section aria-label="Cells of pages">
      <LayoutDocumentView id="gallery" layout={layout} date={today} dispatchStore={galleryDispatches} />
    </section>
  );
}
