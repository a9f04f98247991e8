import { useEffect } from "react";
import type { Reply } from "../../core/server/GraphClient";
import { knownFirst } from "../../core/server/knownFirst";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { NotThere } from "../../core/support/state/NotThere";
import { useLatest } from "../../core/support/state/useLatest";
import BackButton from "../../ui/buttons/BackButton";
import { DispatchFeed } from "../../ui/embedded";
import { classNames } from "../../ui/layout/classNames";
import ReadingArea from "../../ui/layout/ReadingArea";
import { useLeaveScreen } from "../../ui/layout/useLeaveScreen";
import LoadFailed from "../../ui/loading/LoadFailed";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import RichTextView from "../../ui/text/RichTextView";
import NotebookList from "./NotebookList";
import WikiAttachments from "./WikiAttachments";
import { WikiNavigationStack } from "./WikiNavigationStack";
import type { WikiPageEntry, WikiPageRecord } from "./WikiPageRecord";
import { type WikiPageReply, WikiPageService } from "./WikiPageService";
import { wikiPath } from "./wikiPath";
import "./wiki.css";

type WikiPageViewProps = {
  id: string;
  /** Reads from the server even when the page is at hand. */
  networkOnly?: boolean;
  /** The pages below this one, to go on reading. */
  children?: readonly WikiPageEntry[];
  /** Given when those pages could not be loaded. */
  onRetryChildren?: () => void;
  /** The key of the reader's navigation options, which links pass on. */
  opts?: string;
  /** The page where this reading started. */
  root?: string;
  /** False: the page grows with its text. */
  scroll?: boolean;
  /** Height in px that the surroundings need. */
  margin?: number;
  /** Height in px, when no `margin` is given. */
  height?: number;
  className?: string;
};

/** One page of the org's wiki. */
export default function WikiPageView(props: WikiPageViewProps) {
  const { id, networkOnly = false, scroll = true, margin, height, className } = props;
  const {
    data: page,
    error,
    retry,
  } = useLatest<WikiPageRecord>((showKnown) => loadPage(id, networkOnly, showKnown), [id, networkOnly]);

  useEffect(() => {
    if (page) WikiNavigationStack.jump(page);
  }, [page]);

  // What was taken back since must not be read on.
  if (!page || error instanceof NotThere) {
    return error ? <LoadFailed error={error} onRetry={retry} /> : <LoadingSpinner sending circle />;
  }
  if (!scroll) {
    return (
      <div className={classNames("wikiContent", className)}>
        <PageBody {...props} page={page} />
      </div>
    );
  }
  const room = height === undefined ? "100%" : `${height}px`;
  return (
    <ReadingArea
      text={id}
      margin={margin === undefined ? room : LayoutMetrics.calcHeight(margin)}
      className={className}
    >
      <div className={classNames("wikiContent", LayoutMetrics.scrollPadding)}>
        <PageBody {...props} page={page} />
      </div>
    </ReadingArea>
  );
}

function PageBody(props: WikiPageViewProps & { page: WikiPageRecord }) {
  const { id, page, children, onRetryChildren, opts, root } = props;
  return (
    <>
      <RichTextView text={page.display} linkify zoomImages />
      <WikiAttachments pageId={id} />
      {page.dispatchQuery && <DispatchFeed query={page.dispatchQuery} scroll={false} />}
      {onRetryChildren && <LoadFailed onRetry={onRetryChildren} />}
      {children && children.length > 0 && <NotebookList pages={children} opts={opts} />}
      {root && root !== id && <LeaveButton start={wikiPath(root, opts)} />}
    </>
  );
}

function LeaveButton({ start }: { start: string }) {
  return <BackButton onClick={useLeaveScreen(start)} />;
}

const pageIn = ({ data }: Reply<WikiPageReply>) => data?.pages?.[0];

async function loadPage(
  id: string,
  networkOnly: boolean,
  showKnown: (page: WikiPageRecord) => void,
): Promise<WikiPageRecord> {
  const service = WikiPageService.Instance;
  const page = networkOnly
    ? pageIn(await service.getByIdNoCache(id))
    : await knownFirst(async (options) => pageIn(await service.getById(id, options)), showKnown);
  if (!page) throw new NotThere(`There is no wiki page ${id}`);
  return page;
}
