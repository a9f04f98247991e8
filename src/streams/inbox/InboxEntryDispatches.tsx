/*
 * Shows the dispatches that belong to an inbox entry under a title from the options. One feed
 * query asks for both the dispatch the entry is about and the batch of its steps. Entries about
 * another kind of thing, or without an entity id, get the title alone. The options also choose the
 * card in which each dispatch is drawn.
 */
import type { ComponentType } from "react";
import { useAppContext } from "../../core/server/useSession";
import { EntityKind } from "../../core/support/records/EntityKind";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import type { DispatchCardProps } from "../cards/DispatchCardProps";
import DispatchCardWhite from "../cards/DispatchCardWhite";
import DispatchIconCard from "../cards/DispatchIconCard";
import DispatchFeed from "../feed/DispatchFeed";
import InboxExpandedCard from "./InboxExpandedCard";
import InboxHeaderlessCard from "./InboxHeaderlessCard";
import type { InboxOptions } from "./InboxOptions";
import InboxPaneTitle from "./InboxPaneTitle";
import { inboxBatch } from "./InboxStep";

type InboxEntryDispatchesProps = {
  entry: InboxEntry;
  opts: InboxOptions;
  scroll?: boolean;
  height?: string;
};

/**
 * Looked up by opts.dispatchFormat. A format that is missing here, or not set at all, falls back
 * to InboxExpandedCard, which is why the value type admits undefined.
 */
const cards: Record<string, ComponentType<DispatchCardProps> | undefined> = {
  user: DispatchCardWhite,
  info: DispatchIconCard,
  "expanded-no-header": InboxHeaderlessCard,
};

/** The dispatch that an entry is about, and those that its steps have brought. */
export default function InboxEntryDispatches({
  entry,
  opts,
  scroll = false,
  height,
}: InboxEntryDispatchesProps) {
  const { userId } = useAppContext();
  return (
    <div className="inbox-dispatches">
      <InboxPaneTitle title={opts.leftTitle} />
      {entry.entityKind === EntityKind.Dispatch && entry.entityId && (
        <DispatchFeed
          query={`given dispatch [${entry.entityId}], given batch [${inboxBatch(entry)}] asc`}
          scroll={scroll}
          marginString={height}
          userContext={userId}
          Component={cards[opts.dispatchFormat ?? ""] ?? InboxExpandedCard}
        />
      )}
    </div>
  );
}
