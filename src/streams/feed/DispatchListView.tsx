import { Alert, Button } from "@mui/material";
import { type ComponentType, type ReactNode, useEffect, useMemo, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/state/useLatest";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { compareText } from "../../core/support/texts/texts";
import { byTimeOfDay } from "../../dispatch/record/byTimeOfDay";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { localDay } from "../../dispatch/record/localDay";
import { mergeDispatches } from "../../dispatch/record/mergeDispatches";
import { DispatchService } from "../../dispatch/service/DispatchService";
import { classNames } from "../../ui/layout/classNames";
import { tellPlace } from "../../ui/layout/thrownPage";
import LongList from "../../ui/lists/LongList";
import ActivityBar from "../../ui/loading/ActivityBar";
import DelayedRender from "../../ui/loading/DelayedRender";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import type { DispatchCardProps } from "../cards/DispatchCardProps";
import type { DispatchPagedStream, StreamState } from "./DispatchPagedStream";
import { type TopCard, useDispatchStream } from "./useDispatchStream";
import { usePullToRefresh } from "./usePullToRefresh";

type DispatchListViewProps = Pick<DispatchCardProps, "notify" | "userContext"> & {
  query: string;
  /** Stands above the first card. */
  top?: ReactNode;
  scroll: boolean;
  Component: ComponentType<DispatchCardProps>;
  system?: boolean;
  /** Begins with what was written here and isn't sent yet. */
  withUnsent?: boolean;
  /** Each day once, the next one after it. */
  isAgenda?: boolean;
  /** Stand in an agenda on their days, beside what the query finds. */
  joined?: readonly Dispatch[];
  /** Says above the first card what is missing beside it, unless the list has failed itself. */
  note?: ReactNode;
  className?: string;
  maxWidth?: string | number;
};

/** Milliseconds: what has just been written may still be on its way into the list. */
const emptyDelay = 3000;
/** The list library counts its rows from here, so that there is room for rows before the first one. */
const firstIndex = 1_000_000;

export default function DispatchListView(props: DispatchListViewProps) {
  const { query, top, scroll, Component, notify, userContext, system, className, maxWidth } = props;
  const { isAgenda, joined } = props;
  const { state, stream, place, top: before, leave } = useDispatchStream(query, props.withUnsent);
  const { dispatches: read, isComplete } = state;
  const dispatches = useMemo(
    () => (isAgenda ? inDayOrder(read, isComplete, joined) : read),
    [isAgenda, read, isComplete, joined],
  );
  const pane = useRef<HTMLDivElement>(null);
  const pull = usePullToRefresh(pane, stream.refresh);
  const tellTop = useStableCallback(() => (state.isReady ? topCard(pane.current, dispatches) : before));
  useEffect(() => {
    stream.sight = () => {
      const first = pane.current?.querySelector("[data-index='0']");
      const firstEdge =
        first && first.getBoundingClientRect().top - pane.current!.getBoundingClientRect().top;
      return { firstEdge: firstEdge ?? undefined, read: tellTop()?.id };
    };
  }, [stream, tellTop]);
  useEffect(() => (scroll ? tellPlace(query, tellTop) : undefined), [scroll, query, tellTop]);

  const card = (dispatch: Dispatch, index: number) => {
    const prior = dispatches[index - 1];
    const priorDate = prior && localDay(prior);
    const day = localDay(dispatch);
    return (
      <Row isGone={state.gone.has(dispatch.id ?? "")} className={className} maxWidth={maxWidth}>
        <Component
          dispatch={dispatch}
          index={index}
          date={day === priorDate ? undefined : day}
          priorDate={priorDate}
          notify={notify}
          userContext={userContext}
        />
      </Row>
    );
  };
  const head = (
    <>
      {top}
      <ListState state={{ ...state, dispatches }} stream={stream} query={query} system={system} />
      {state.isReady && !state.error && props.note}
    </>
  );

  if (!scroll) {
    return (
      <>
        {head}
        {dispatches.map((dispatch, index) => (
          <div key={dispatch.id}>{card(dispatch, index)}</div>
        ))}
      </>
    );
  }
  const first = firstIndex - state.added;
  const found = before && state.isReady ? dispatches.findIndex(({ id }) => id === before.id) : -1;
  return (
    <div ref={pane} className="feed-pane" {...pull} onScrollCapture={stream.followScroll}>
      <LongList
        // A list begins at a row only as it appears, and that one has to be there by then.
        key={before && String(state.isReady)}
        place={place}
        startRow={before && found >= 0 ? { index: found, offset: before.offset, align: "start" } : undefined}
        onLeave={leave}
        items={dispatches}
        firstItemIndex={first}
        renderItem={(dispatch, index) => card(dispatch, index - first)}
        onTopChange={(isAtTop) => stream.setAtTop(isAtTop)}
        onEndReached={stream.loadMore}
        header={head}
        footer={<ListEnd state={state} stream={stream} />}
      />
    </div>
  );
}

/** Nothing at the very top, where the next page begins by itself. */
function topCard(pane: HTMLElement | null, dispatches: readonly Dispatch[]): TopCard | undefined {
  const top = pane?.getBoundingClientRect().top ?? 0;
  const rows = [...(pane?.querySelectorAll<HTMLElement>("[data-index]") ?? [])];
  const row = rows.find((row) => row.getBoundingClientRect().bottom > top);
  const index = Number(row?.dataset.index);
  const id = dispatches[index]?.id;
  const offset = top - (row?.getBoundingClientRect().top ?? 0);
  return id && (index > 0 || offset > 0) ? { id, offset, of: dispatches.length } : undefined;
}

/**
 * The server orders by the writers' days, and each day by when it was written. An org can have the latest first, and
 * keeps that.
 */
function inDayOrder(
  dispatches: readonly Dispatch[],
  isComplete: boolean,
  joined: readonly Dispatch[] = [],
): readonly Dispatch[] {
  const last = dispatches.at(-1);
  const isLatestFirst = last && dispatches[0]!.when > last.when;
  if (isLatestFirst) return dispatches;
  // The days after what is read would seem to have nothing else.
  const isInReach = (dispatch: Dispatch) => isComplete || (last && localDay(dispatch) < localDay(last));
  return mergeDispatches([joined.filter(isInReach), dispatches]).sort(
    (one, other) => compareText(localDay(one), localDay(other)) || byTimeOfDay(one, other),
  );
}

type RowProps = { isGone: boolean; className?: string; maxWidth?: string | number; children: ReactNode };

/** What others deleted leaves its place as high as it was: whoever reads around it loses nothing. */
function Row({ isGone, className, maxWidth, children }: RowProps) {
  const row = useRef<HTMLDivElement>(null);
  const [height, setHeight] = useState<number>();
  if (isGone && height === undefined && row.current) setHeight(row.current.offsetHeight);
  return (
    <div ref={row} className={classNames("feed-column", className)} style={{ maxWidth }}>
      {isGone ? (
        <p className="feed-gone text-muted" style={{ height }}>
          <FormattedMessage
            id="dispatch.unsent.deleted"
            defaultMessage="This entry has been deleted meanwhile."
          />
        </p>
      ) : (
        children
      )}
    </div>
  );
}

type StateProps = { state: StreamState; stream: DispatchPagedStream };

/** What there is to say before the first card. */
function ListState({ state, stream, query, system }: StateProps & { query: string; system?: boolean }) {
  const { dispatches, isLoading, isReady, error } = state;
  const isEmpty = dispatches.length === 0;
  if (system && error) return <Alert severity="error">{Log.text(error)}</Alert>;
  if (isEmpty && error) return <LoadFailed onRetry={stream.retry} />;
  if (isEmpty && !isReady) return <ListSkeleton shape="card" rows={4} />;
  return (
    <>
      <ActivityBar active={isLoading} />
      {isEmpty && !system && (
        <DelayedRender delay={emptyDelay}>
          <Empty icon="stream" title={<FormattedMessage id="dispatch.empty" defaultMessage="No entries" />} />
        </DelayedRender>
      )}
      {system && <DispatchCount query={query} />}
    </>
  );
}

/** All that the query selects, of which the list may have read the first page only. */
function DispatchCount({ query }: { query: string }) {
  const { data } = useLatest(() => DispatchService.Instance.count(query), [query]);
  const count = data?.data.dispatchesCount?.count;
  if (typeof count !== "number") return null;
  return (
    <p className="text-muted">
      <FormattedMessage
        id="dispatch.count"
        defaultMessage="{count, plural, one {# dispatch} other {# dispatches}}"
        values={{ count }}
      />
    </p>
  );
}

/** What there is to say after the last one. */
function ListEnd({ state, stream }: StateProps) {
  const { dispatches, isLoadingMore, error } = state;
  if (error && dispatches.length > 0) {
    return (
      <div className="feed-end">
        <Button onClick={stream.retry}>
          <FormattedMessage id="button.try-again" defaultMessage="Try again" />
        </Button>
      </div>
    );
  }
  return (
    <div className="feed-end">
      <ActivityBar active={isLoadingMore} />
    </div>
  );
}
