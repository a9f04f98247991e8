import { useEffect, useRef, useState } from "react";
import { useStableCallback } from "../core/support/state/useStableCallback";
import LoadFailed from "../ui/loading/LoadFailed";
import PageSkeleton from "../ui/loading/PageSkeleton";
import { Stopwatch } from "../ui/stopwatch/Stopwatch";
import LayoutDocumentView, { type ShownPage } from "./host/LayoutDocumentView";
import type { LayoutDocument } from "./LayoutDocument";
import type { LayoutPageProps } from "./LayoutPageProps";
import { useFollowedLayout } from "./layouts/useFollowedLayout";

/** A page that the org built, wherever a screen wants to show it. */
export default function LayoutPage({ id, ...props }: LayoutPageProps) {
  // ":id" is what addresses hold where nobody filled in the id.
  if (!id || id === ":id") return null;
  return <Page key={id} id={id} {...props} />;
}

function Page({ id, onLoad, title, ...props }: LayoutPageProps & { id: string }) {
  const page = useRef<ShownPage>(null);
  const followed = useFollowedLayout(id, () => page.current?.isInUse());
  const { data: layout, edition, error, loading, retry } = followed;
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
    const key = `${props.context} ${edition}`;
    return <LayoutDocumentView key={key} ref={page} {...props} id={id} layout={layout} timer={timer} />;
  }
  return loading ? <PageSkeleton scroll={props.scroll} /> : <LoadFailed error={error} onRetry={retry} />;
}
