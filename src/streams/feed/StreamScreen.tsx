import { useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import { useSession } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import DispatchFeed from "./DispatchFeed";
import { feedOptions, viewsOf } from "./FeedOptions";

const everything = () =>
  Platform.isMobile ? "all users, all swimlanes" : "all users, all swimlanes, all trackers";

/** The stream that a menu entry describes; `opts` names its options. */
export default function StreamScreen({ opts = "" }: { opts?: string }) {
  const entry = useSession().getNavigationOptions(opts);
  const options = useMemo(() => feedOptions(entry, "Stream") ?? {}, [entry]);
  // An entry without a query of its own goes on with the one that is on the screen.
  const [query, setQuery] = useState(options.query ?? everything());
  if (options.query && options.query !== query) setQuery(options.query);
  // Views were chosen for some people: whoever has none of them must not see everything in their place.
  const hasViews = viewsOf(options).length > 0;
  return (
    <>
      <h1 className="visually-hidden">
        <FormattedMessage id="stream.title" defaultMessage="Stream" />
      </h1>
      <DispatchFeed
        query={hasViews ? options.query : query}
        opts={options}
        withUnsent
        margin={LayoutMetrics.header}
        maxWidth={Platform.isMobile ? 500 : 600}
      />
    </>
  );
}
