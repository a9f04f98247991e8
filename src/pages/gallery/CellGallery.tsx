import { useState } from "react";
import { resumeSession } from "../../core/server/resumeSession";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { useLatest } from "../../core/support/state/useLatest";
import { cellKinds } from "../cells/cellKinds";
import type { MarkupCellConfig } from "../cells/MarkupCellConfig";
import MarkupRows from "../host/MarkupRows";
import { PageState, type SourceResult } from "../host/PageState";
import { PageContext } from "../host/usePage";
import { galleryDispatches } from "./galleryDispatches";

const samples = Object.entries(cellKinds).flatMap(([tile, kind]): MarkupCellConfig[] =>
  kind.samples.map((sample) => ({ ...sample, tile })),
);

/** Every kind of cell on one page, with data of its own. */
export default function CellGallery() {
  const [today] = useState(() => new Date());
  const [page] = useState(() => new PageState({ data: { entries: entriesUntil(today) } }));
  // Without a session the cells that ask the server say that they can't.
  const { data, error } = useLatest(resumeSession, []);
  if (data === undefined && !error) return null;
  return (
    <PageContext value={page}>
      <section aria-label="Cells of pages" className="layout-page">
        <MarkupRows
          rows={[{ cols: samples }]}
          layout={{ dataSources: [{ id: "entries", query: "" }] }}
          date={today}
          updateShared={page.write}
        />
      </section>
    </PageContext>
  );
}

function entriesUntil(today: Date): SourceResult {
  const startDate = machineFormat(dayjs(today).subtract(27, "day"));
  return { ls: galleryDispatches, e: { startDate, endDate: machineFormat(today) } };
}
