/*
 * Loads the pages below a wiki page and hands them to the view as its children, while the view
 * loads the page itself. The two loads are independent, so the text can be read while the list is
 * missing. A new id mounts a new view.
 */
import { useSession } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useLatest } from "../../core/support/state/useLatest";
import { readablePages } from "./readablePages";
import WikiBreadcrumb from "./WikiBreadcrumb";
import type { WikiPageEntry } from "./WikiPageRecord";
import WikiPageView from "./WikiPageView";

type WikiPageScreenProps = { id?: string; opts?: string };

/** A page of the wiki, the way to it and what is below it. */
export default function WikiPageScreen({ id = "", opts }: WikiPageScreenProps) {
  const { root } = useSession().getNavigationOptions<{ root?: string }>(opts);
  // The view gets a retry only when this failed with nothing known to show.
  const below = useLatest<WikiPageEntry[]>((showKnown) => readablePages(showKnown, id), [id]);
  return (
    <>
      <WikiBreadcrumb root={root} opts={opts} />
      <WikiPageView
        key={id}
        id={id}
        margin={LayoutMetrics.header + 50}
        opts={opts}
        root={root}
        className="wiki-page"
        onRetryChildren={below.error && !below.data ? below.retry : undefined}
      >
        {below.data}
      </WikiPageView>
    </>
  );
}
