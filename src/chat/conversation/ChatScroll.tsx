import { Button, useTheme } from "@mui/material";
import { type CSSProperties, useEffect, useLayoutEffect, useRef } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { useStore } from "../../core/support/state/Store";
import { wordsOf } from "../../core/support/texts/texts";
import LoadFailed from "../../ui/loading/LoadFailed";
import type { Packet } from "../transport/Packet";
import type { ChatPanel } from "./ChatPanel";
import ChatSkeleton from "./ChatSkeleton";
import MessageList from "./MessageList";
import { isOwn, lastReadKey } from "./messageRow";
import { ReadingPlace } from "./ReadingPlace";
import "./conversation.css";

type ChatScrollProps = {
  panel: ChatPanel;
  /** Up to when everything was read, in milliseconds since 1970. */
  lastRead?: number;
  kind?: string;
  /** A person's own activity: the newest stands first, and nothing parts the days. */
  isActivity?: boolean;
  /** Whether the person may write here. */
  isEditable?: boolean;
};

/** A scroll has ended when nothing moved for so long, in milliseconds. */
const rest = 100;

/** The conversation of a channel, with the newest message at its end. */
export default function ChatScroll(props: ChatScrollProps) {
  const { panel, lastRead, kind, isActivity = false, isEditable = true } = props;
  const { formatMessage } = useIntl();
  const { palette } = useTheme();
  const { packets, blocks, isLoaded, hasOlder, error, olderError, seenUntil } = useStore(panel);
  const scroller = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const newest = packets[0];
  const place = useReadingPlace(scroller, content, panel);
  const unseen = countUnseen(packets, seenUntil);
  const handleScroll = useOlderMessages(scroller, panel);

  return (
    <section
      ref={scroller}
      className={isActivity ? "chat-scroll chat-scroll-activity" : "chat-scroll"}
      style={{ "--sending": palette.primary.main } as CSSProperties}
      aria-label={formatMessage({ id: "chat.messages", defaultMessage: "Messages" })}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls only what has the focus
      tabIndex={0}
      onScroll={handleScroll}
    >
      <div ref={content} className="chat-messages">
        <MessageList
          blocks={blocks}
          panel={panel}
          lastRead={isActivity ? undefined : lastReadKey(packets, lastRead)}
          isActivity={isActivity}
          kind={kind}
          scroller={scroller}
        />
      </div>
      {packets.length === 0 && (
        <NoMessages {...{ isLoaded, error, isActivity, isEditable }} onRetry={panel.refresh} />
      )}
      {unseen > 0 && (
        <Button
          className="chat-unseen"
          variant="contained"
          size="small"
          onClick={() => place.current?.toEnd()}
        >
          <FormattedMessage
            id="chat.unseen"
            defaultMessage="{count, plural, one {# new message} other {# new messages}}"
            values={{ count: unseen }}
          />
        </Button>
      )}
      {hasOlder && Boolean(olderError) && (
        <Button size="small" color="inherit" onClick={panel.loadOlder}>
          <FormattedMessage id="button.try-again" defaultMessage="Try again" />
        </Button>
      )}
      <div role="log" className="visually-hidden">
        {newest?.receivedAt && !isOwn(newest) && `${newest.userName}: ${wordsOf(newest.body ?? "")}`}
      </div>
    </section>
  );
}

type NoMessagesProps = {
  isLoaded: boolean;
  error: unknown;
  isActivity: boolean;
  isEditable: boolean;
  onRetry: () => void;
};

function NoMessages({ isLoaded, error, isActivity, isEditable, onRetry }: NoMessagesProps) {
  if (isLoaded) {
    return (
      <p className="chat-placeholder">
        {isActivity ? (
          <FormattedMessage
            id="chat.placeholder.activity"
            defaultMessage="Welcome! Your activity updates will be here..."
          />
        ) : isEditable ? (
          <FormattedMessage
            id="chat.placeholder"
            defaultMessage="Welcome! Enter a message to start talking..."
          />
        ) : (
          <FormattedMessage id="admin.chat.empty" defaultMessage="Nobody has written here yet." />
        )}
      </p>
    );
  }
  return error ? <LoadFailed error={error} onRetry={onRetry} /> : <ChatSkeleton />;
}

/** What others wrote below the messages that were in view. */
function countUnseen(newestFirst: readonly Packet[], seenUntil = Number.POSITIVE_INFINITY): number {
  const seen = newestFirst.findIndex((packet) => !isOwn(packet) && packet.time <= seenUntil);
  return newestFirst.slice(0, seen < 0 ? undefined : seen).filter((packet) => !isOwn(packet)).length;
}

type ElementRef = { current: HTMLElement | null };

function useReadingPlace(scroller: ElementRef, content: ElementRef, panel: ChatPanel) {
  const place = useRef<ReadingPlace>(undefined);
  const newest = panel.state.packets[0];
  const shown = useRef(newest?.key);

  useLayoutEffect(() => {
    const kept = new ReadingPlace(scroller.current!, content.current!, panel.look);
    place.current = kept;
    return () => kept.end();
  }, [scroller, content, panel]);

  useLayoutEffect(() => {
    // Whoever writes wants to see it, wherever they were reading.
    const isJustWritten = newest?.sending && newest.key !== shown.current;
    shown.current = newest?.key;
    if (isJustWritten) place.current?.toEnd();
  }, [newest]);

  return place;
}

/** Reads older messages when a scroll ends near the first one. */
function useOlderMessages(scroller: ElementRef, panel: ChatPanel): () => void {
  const stop = useRef<ReturnType<typeof setTimeout>>(undefined);
  const { packets, olderError } = panel.state;

  const check = () => {
    // Whoever leaves while it still scrolls is gone by now.
    if (!scroller.current) return;
    const { scrollTop, scrollHeight, clientHeight } = scroller.current;
    // Counted from the newest message, in either direction.
    const left = scrollHeight - clientHeight - Math.abs(scrollTop);
    if (left < clientHeight) void panel.loadOlder();
  };
  const checkSoon = () => {
    clearTimeout(stop.current);
    stop.current = setTimeout(check, rest);
  };

  // A page that doesn't fill the screen leaves nothing to scroll.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the messages may leave room
  useEffect(() => {
    if (!olderError) checkSoon();
    return () => clearTimeout(stop.current);
  }, [packets, olderError]);

  return checkSoon;
}
