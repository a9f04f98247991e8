import { type ComponentType, type CSSProperties, type ReactNode, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import ViewChooser from "../../dispatch/chooser/ViewChooser";
import type { ViewChooserEntry } from "../../dispatch/chooser/ViewChooserEntry";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import Empty from "../../ui/loading/Empty";
import { CardDialogs } from "../cards/CardDialogs";
import DispatchCard from "../cards/DispatchCard";
import type { DispatchCardProps } from "../cards/DispatchCardProps";
import DispatchListView from "./DispatchListView";
import { type FeedOptions, type FeedRecipe, viewsOf } from "./FeedOptions";
import FeedRecipeDial from "./FeedRecipeDial";
import FeedSpacer from "./FeedSpacer";
import FeedUserStrip from "./FeedUserStrip";
import "./feed.css";

type DispatchFeedProps = {
  query?: string | null;
  /** What the query is made from. While that is the same, a dialog that a card opened outlives another query. */
  origin?: string;
  opts?: FeedOptions;
  /** False: the feed scrolls with its surroundings and shows the first page only. */
  scroll?: boolean;
  /** What the feed leaves of the window's height, in px, or its own height as a CSS length. */
  margin?: number;
  marginString?: string;
  style?: CSSProperties;
  className?: string;
  maxWidth?: string | number;
  Component?: ComponentType<DispatchCardProps>;
  /** Heard from the cards of dated lists. */
  cardNotify?: DispatchCardProps["notify"];
  /** For the console: shows the number of dispatches and what the server said of a failed query. */
  system?: boolean;
  /** Begins with what was written here and isn't sent yet. */
  withUnsent?: boolean;
  /** Each day once, the next one after it. */
  isAgenda?: boolean;
  /** Stand in an agenda on their days, beside what the query finds. */
  joined?: readonly Dispatch[];
  /** Says above the first card what is missing beside it, unless the list has failed itself. */
  note?: ReactNode;
  /** The user whom the feed is about. */
  userContext?: string;
  /** What the feed's round button offers to write. */
  actions?: FeedRecipe[];
};

/** The dispatches of a query as a list that keeps itself current. Another query, or other views, begin anew. */
export default function DispatchFeed(props: DispatchFeedProps) {
  const views = viewsOf(props.opts).filter(({ query }) => query);
  return (
    <Feed
      key={JSON.stringify([AppContext.orgId, props.origin ?? props.query, views])}
      {...props}
      views={views}
    />
  );
}

function Feed(props: DispatchFeedProps & { views: readonly ViewChooserEntry[] }) {
  const { opts = {}, views, margin = 0, marginString, style, className, maxWidth } = props;
  const { scroll = true, Component = DispatchCard, cardNotify, system, userContext, actions } = props;
  const [view, setView] = useState<ViewChooserEntry>();
  const [isUnfit, setUnfit] = useState(false);
  const chooser = useRef<HTMLDivElement>(null);
  const focusNext = useNextFocus();
  const isChosen = views.length > 0;
  const query = isChosen ? view?.query : props.query;

  const choose = (_index: number, entry: ViewChooserEntry) => {
    setView(entry);
    // Another view's list comes with a chooser of its own: the pressed one is gone, and the focus with it.
    if (view && view.query !== entry.query)
      focusNext(() => chooser.current?.querySelector("button"), { preventScroll: true });
    if (entry.id) LocalStore.Instance.setOrgItem(StorageKeys.dispatchScroll, entry.id);
  };
  const top = (
    <div className="feed-column" style={{ maxWidth }}>
      <FeedUserStrip query={isChosen ? view?.users : opts.users} />
      {isChosen && (
        <div ref={chooser} className="feed-views">
          <ViewChooser
            sheet
            ls={views}
            selectedId={LocalStore.Instance.getOrgItem(StorageKeys.dispatchScroll)}
            onSelect={choose}
            onNone={() => setUnfit(true)}
          />
        </div>
      )}
      {scroll && <FeedSpacer opts={opts} />}
    </div>
  );
  const height = marginString ?? LayoutMetrics.calcHeight(margin);
  return (
    <CardDialogs>
      <div className={className} style={scroll ? (style ?? { height }) : undefined}>
        {query ? (
          <DispatchListView
            key={query}
            query={query}
            top={top}
            scroll={scroll}
            Component={Component}
            notify={cardNotify}
            system={system}
            withUnsent={props.withUnsent}
            isAgenda={props.isAgenda}
            joined={props.joined}
            note={props.note}
            userContext={userContext}
            className={opts.margin}
            maxWidth={maxWidth}
          />
        ) : (
          <>
            {top}
            {(isUnfit || (!isChosen && viewsOf(opts).length > 0)) && (
              <Empty
                icon="stream"
                title={
                  <FormattedMessage id="stream.no-view" defaultMessage="There is nothing here for you yet" />
                }
              />
            )}
          </>
        )}
      </div>
      {actions && <FeedRecipeDial actions={actions} context={userContext} />}
    </CardDialogs>
  );
}
