import { useEffect, useState } from "react";
import { useLatest } from "../core/support/state/useLatest";
import { useStableCallback } from "../core/support/state/useStableCallback";
import LoadFailed from "../ui/loading/LoadFailed";
import { Stopwatch } from "../ui/stopwatch/Stopwatch";
import LayoutDocumentView from "./host/LayoutDocumentView";
import type { LayoutDocument } from "./LayoutDocument";
import type { LayoutPageProps } from "./LayoutPageProps";
import { loadLayout } from "./layouts/loadLayout";
import PageSkeleton from "./PageSkeleton";

/** A page that the org built, wherever a screen wants to show it. */
export default function LayoutPage({ id, ...props }: LayoutPageProps) {
  // ":id" is what addresses hold where nobody filled in the id.
  if (!id || id === ":id") return null;
  return <Page key={id} id={id} {...props} />;
}

function Page({ id, onLoad, title, ...props }: LayoutPageProps & { id: string }) {
  const { data: layout, error, loading, retry } = useLatest(() => loadLayout(id), [id]);
  const [timer] = useState(() => new Stopwatch());
  const report = useStableCallback((loaded: LayoutDocument) => {
    onLoad?.(loaded);
    if (loaded.page?.title) title?.(loaded.page.title, "");
  });
  useEffect(() => {
    if (layout) report(layout);
  }, [layout, report]);

  if (layout) {
    // What was entered about one person is not the next one's.
    return <LayoutDocumentView key={props.context} {...props} id={id} layout={layout} timer={timer} />;
  }
  return loading ? <PageSkeleton scroll={props.scroll} /> : <LoadFailed error={error} onRetry={retry} />;
}
