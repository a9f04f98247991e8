import { Collapse, IconButton } from "@mui/material";
import { type ReactNode, type UIEvent, useEffect, useRef, useState } from "react";
import { useIntl } from "react-intl";
import { Link } from "react-router";
import { Platform } from "../../core/support/platform/Platform";
import FaIcon from "../../ui/icons/FaIcon";
import { notices } from "../../ui/notices/notices";
import { UnreadCounter } from "../unread/UnreadCounter";
import type { GlobalUnreadEntry } from "../unread/UnreadLists";
import { userFromDirect } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelKindView } from "./ChannelKindView";
import { channelPath } from "./channelPath";
import { channelRecords } from "./channelRecords";

/** Channels of any org with unread messages, each to open or to mark as read. */
export default function UnreadStatList({ stats }: { stats: readonly GlobalUnreadEntry[] }) {
  const [cleared, setCleared] = useState<readonly GlobalUnreadEntry[]>([]);
  // A chat that is still in the server's next answer has something new to read.
  const listed = cleared.filter((entry) => stats.includes(entry));
  if (listed.length < cleared.length) setCleared(listed);
  const clear = async (entry: GlobalUnreadEntry) => {
    if (cleared.includes(entry)) return;
    setCleared((before) => [...before, entry]);
    try {
      await UnreadCounter.Instance.updateReadStatus(entry.id!, entry.orgId ?? undefined);
    } catch (failure) {
      setCleared((before) => before.filter((other) => other !== entry));
      notices.fail(failure, {
        id: "chat.clear-failed",
        defaultMessage: "The chat could not be marked as read",
      });
    }
  };
  return stats.map((entry) => {
    const isCleared = cleared.includes(entry);
    return (
      // The server can name two people's chat in each of their orgs.
      <Collapse key={`${entry.orgId} ${entry.id}`} in={!isCleared} timeout={800} unmountOnExit>
        <SwipedAway isCleared={isCleared} onSwipe={() => clear(entry)}>
          <UnreadStatLine entry={entry} onClear={() => clear(entry)} />
        </SwipedAway>
      </Collapse>
    );
  });
}

type SwipedAwayProps = { isCleared: boolean; onSwipe: () => void; children: ReactNode };

/** On the phone a line can be pushed aside; the device's own scrolling follows the finger. */
function SwipedAway({ isCleared, onSwipe, children }: SwipedAwayProps) {
  const line = useRef<HTMLDivElement>(null);
  // A chat that could not be marked as read comes back while its line is still pushed aside.
  useEffect(() => {
    if (!isCleared && line.current) line.current.scrollLeft = 0;
  }, [isCleared]);
  if (!Platform.isMobile) return children;
  const follow = ({ currentTarget }: UIEvent<HTMLElement>) => {
    if (Math.abs(currentTarget.scrollLeft) >= currentTarget.clientWidth - 1) onSwipe();
  };
  return (
    <div ref={line} className="unread-swipe" onScroll={follow}>
      {children}
      <div className="unread-swiped">
        <FaIcon icon="fas fa-trash" />
      </div>
    </div>
  );
}

function UnreadStatLine({ entry, onClear }: { entry: GlobalUnreadEntry; onClear: () => void }) {
  const { id, kind, orgId, orgName, channelName, count } = entry;
  const { formatMessage } = useIntl();
  const channel = {
    kind,
    id: kind === ChannelKind.Direct ? userFromDirect(id) : id,
    name: orgName ?? orgId,
    icon: kind === ChannelKind.Self ? "fas fa-history" : "fas fa-user-circle",
  };
  const known = channelRecords.get(id);
  return (
    <div className="unread-line">
      {ChannelKindView.imageFromKind(channel, 40)}
      <Link to={channelPath(id!, kind, orgId)}>
        <strong>{ChannelKindView.nameFromKind(channel, true)}</strong>
        <small className="text-muted">
          {/* Many have a channel of that name; of those here it is known whose it is. */}
          {known?.kind === ChannelKind.Managed
            ? ChannelKindView.nameFromKind(known)
            : ChannelKindView.kindLabel({ kind, channelName })}
        </small>
      </Link>
      <span className="channel-count">{count}</span>
      <IconButton
        aria-label={formatMessage({ id: "chat.mark-read", defaultMessage: "Mark as read" })}
        onClick={onClear}
      >
        <FaIcon icon="fal fa-times" />
      </IconButton>
    </div>
  );
}
