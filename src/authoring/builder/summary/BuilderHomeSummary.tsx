/*
 * Draws the summary blocks that the document's home section lists, in their order, or a hint to
 * select something if there is no such section. Each block gets the whole document and picks its
 * own part by the paths in it. Each also waits behind its own Suspense, so one that is still
 * loading doesn't hold back the others.
 */
import { Suspense } from "react";
import { FormattedMessage } from "react-intl";
import { lazyPart } from "../../../ui/kinds/lazyPart";
import Empty from "../../../ui/loading/Empty";
import ListSkeleton from "../../../ui/loading/ListSkeleton";
import PartBoundary from "../../../ui/loading/PartBoundary";
import type { BuilderSection, BuilderSummary } from "../../sections/BuilderSection";
import SummaryImages from "./SummaryImages";
import SummaryRows from "./SummaryRows";
import SummaryTable from "./SummaryTable";

/**
 * Imported on demand: the diagram brings its layout and drawing libraries along, which documents
 * without a graph block don't need.
 */
const SummaryGraph = lazyPart(() => import("./SummaryGraph"));

type Props = { sections: readonly BuilderSection[]; document: object };

/** What a document holds, while nothing of it is selected. */
export default function BuilderHomeSummary({ sections, document }: Props) {
  // Only the first home section counts, should there be more.
  const home = sections.find((section) => section.kind === "home");
  if (!home) {
    return (
      <Empty
        icon="far fa-hand-pointer"
        title={<FormattedMessage id="builder.select" defaultMessage="Select from left to view details" />}
      />
    );
  }
  return (
    <div className="builder-home">
      <h3>
        <FormattedMessage id="admin.builder.summary" defaultMessage="Summary" />
      </h3>
      {home.summary.map((block, index) => (
        <PartBoundary key={index} of={document}>
          <Suspense fallback={<ListSkeleton shape="line" />}>
            <SummaryBlock block={block} document={document} />
          </Suspense>
        </PartBoundary>
      ))}
    </div>
  );
}

/**
 * The kind in `show` decides which component draws the block, and narrows its type to what that
 * component takes.
 */
function SummaryBlock({ block, document }: { block: BuilderSummary; document: object }) {
  switch (block.show) {
    case "rows":
      return <SummaryRows document={document} data={block.data} />;
    case "table":
      return <SummaryTable document={document} block={block} />;
    case "images":
      return <SummaryImages document={document} block={block} />;
    case "graph":
      return <SummaryGraph document={document} block={block} />;
  }
}
