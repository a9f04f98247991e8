import { useMemo, useState } from "react";
import { FormattedMessage } from "react-intl";
import { useSession } from "../../core/server/useSession";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import DispatchFeed from "./DispatchFeed";
import { feedOptions } from "./FeedOptions";

const everything = () =>
  Platform.isMobile ? "all users, all swimlanes" : "all users, all swimlanes, all trackers";

/** The stream that a menu entry describes; `opts` names its options. */
export default function StreamScreen({ opts = "" }: { opts?: string }) {
  const entry = useSession().getNavigationOptions(opts);
  const options = useMemo(() => feedOptions(entry, "Stream") ?? {}, [entry]);
  // An entry without a query of its own goes on with the one that is on the screen.
  // With views of its own, none of which is for this person, it shows nothing.
  const hasViews = Boolean(options["smart-switcher"] ?? options.switcher);
  const [query, setQuery] = useState(options.query ?? (hasViews ? undefined : everything()));
  if (options.query && options.query !== query) setQuery(options.query);
  return (
    <>
      <h1 className="visually-hidden">
        <FormattedMessage id="stream.title" defaultMessage="Stream" />
      </h1>
      <DispatchFeed
        query={query}
        opts={options}
        withUnsent
        margin={LayoutMetrics.header}
        maxWidth={Platform.isMobile ? 500 : 600}
      />
    </>
  );
}
