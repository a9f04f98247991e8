/*
 * Shows the org's top-level wiki pages, or a skeleton, a failure or an empty note when there are
 * none to show. Readers start anew here: opening the screen clears the way they came by, and the
 * pages they open next fill it again.
 */
import { useEffect } from "react";
import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { useLatest } from "../../core/support/state/useLatest";
import ReadingArea from "../../ui/layout/ReadingArea";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import NotebookList from "./NotebookList";
import { readablePages } from "./readablePages";
import WikiBreadcrumb from "./WikiBreadcrumb";
import { WikiNavigationStack } from "./WikiNavigationStack";
import type { WikiPageEntry } from "./WikiPageRecord";

/** What the org has written for its members. */
export default function NotebooksScreen() {
  // Without a parent id, readablePages asks for the notebooks. A failure shows only while there
  // are no pages: a list already at hand stays up.
  const {
    data: pages,
    error,
    retry,
  } = useLatest<WikiPageEntry[]>((showKnown) => readablePages(showKnown), []);
  // Sends no event, so a breadcrumb on screen would keep its old pages; the one here shows only
  // the way home.
  useEffect(() => WikiNavigationStack.reset(), []);
  return (
    <>
      <header className="notebooks-head">
        <ScreenTitle id="wiki.notebooks" label="Notebooks" />
        <WikiBreadcrumb home />
      </header>
      <ReadingArea margin={LayoutMetrics.calcHeight(LayoutMetrics.header, 56)}>
        <div className="notebooks">
          {!pages && (error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />)}
          {pages?.length === 0 && (
            <Empty
              icon="far fa-book"
              title={<FormattedMessage id="wiki.empty" defaultMessage="Nothing to read yet" />}
            />
          )}
          {pages && <NotebookList pages={pages} />}
        </div>
      </ReadingArea>
    </>
  );
}
