/*
 * Draws one line in a list of chats. ChannelListRow makes a link from a record and hands the
 * image, name and message to ChannelListItem, which lays them out and also works without a record,
 * as for the inbox. Without a click handler the item is a plain div, so that it can lie inside a
 * link; with one it is a button. The test for managed lines decides on the status icon here and
 * also splits the lists in ChannelList.
 */
import { memo, type ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { Link } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import { useAppContext } from "../../core/server/useSession";
import { dayjs } from "../../core/support/dates/dates";
import { LanguageDateFormats } from "../../core/support/dates/LanguageDateFormats";
import { currentContext } from "../../core/support/records/currentContext";
import DateText from "../../ui/dates/DateText";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import RichTextView from "../../ui/text/RichTextView";
import { sanitizeMarks } from "../../ui/text/sanitize";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import { ChannelKindView } from "./ChannelKindView";
import { iconFromStatus } from "./managedRules";
import "./channels.css";

type ChannelListRowProps = {
  /** The line. */
  d: ChannelDisplay;
  active?: boolean;
};

/** A chat in a list, which it opens. */
function ChannelListRow({ d: line, active }: ChannelListRowProps) {
  const { orgId } = useAppContext();
  // ChannelKindView expects the other person's id as the id of a direct channel, whereas the
  // record keeps it in userId. The other kinds don't read it there.
  const view = { ...line, id: line.userId };
  // The open chat gets a count of 0 whatever its record says, so its line shows the time instead
  // of a number.
  return (
    <Link
      to={`/${orgId}/chat/${line.channelId}`}
      className="channel-link"
      aria-current={active ? "page" : undefined}
      onClick={() => NativeBridge.deferredTransition("left")}
    >
      <ChannelListItem
        image={ChannelKindView.imageFromKind(view, 40)}
        name={ChannelKindView.nameFromKind(view)}
        // Files are messages without words. Where nobody has written yet, a platform may send an empty text, too.
        message={
          line.message === "" && line.lastWrite ? (
            <FormattedMessage id="attachment.picture" defaultMessage="Attachment" />
          ) : (
            line.message
          )
        }
        count={active ? 0 : line.unread}
        lastWrite={line.lastWrite}
        channel={line}
        active={active}
      />
    </Link>
  );
}

/**
 * Props are compared by identity, so a record has to be replaced when it changes; one altered in
 * place would leave the old line standing.
 */
export default memo(ChannelListRow);

type ChannelListItemProps = {
  image: ReactNode;
  name: ReactNode;
  /**
   * A string is taken for the text of a message: it passes through sanitizeMarks and is shortened.
   * Anything else is shown as it is, in muted text.
   */
  message?: ReactNode;
  /**
   * Null, undefined and 0 are alike: no number shows, and the time of the last message takes its
   * place.
   */
  count?: number | null;
  lastWrite?: string | null;
  /**
   * Needed only for the status icon of a managed channel.
   */
  channel?: ChannelDisplay;
  active?: boolean;
  onClick?: () => void;
};

const longestMessage = 128;

/** What one line of a list of chats shows. */
export function ChannelListItem(props: ChannelListItemProps) {
  const { image, name, message, count, lastWrite, channel, active, onClick } = props;
  // A name in plain text finds its own direction, so that an Arabic one reads properly in an
  // English list. Names made of elements get no direction here.
  const content = (
    <>
      <span className="channel-image">{image}</span>
      <span className="channel-texts">
        <span className="channel-name" dir={typeof name === "string" ? "auto" : undefined}>
          {name}
        </span>
        {typeof message === "string" ? (
          <RichTextView
            isTyped
            skipMarkdown
            videos={false}
            tag="span"
            truncate={longestMessage}
            // The line is one link, and loads nothing before the chat is opened.
            text={sanitizeMarks(message)}
          />
        ) : (
          message && <span className="text-muted">{message}</span>
        )}
      </span>
      <span className="channel-side">
        {!count && lastWrite && <DateText date={lastWrite} format={dateFormat(lastWrite)} />}
        <ChannelBadge count={count} channel={channel} />
      </span>
    </>
  );
  const className = classNames("channel-item", active && "is-active", Boolean(count) && "is-unread");
  if (!onClick) return <div className={className}>{content}</div>;
  return (
    <button type="button" className={classNames("plain-button", className)} onClick={onClick}>
      {content}
    </button>
  );
}

/** Whoever handles a channel also sees how far its handling is. */
function ChannelBadge({ count, channel }: Pick<ChannelListItemProps, "count" | "channel">) {
  // False for a managed channel that the person opened themselves, and undefined for a line
  // without a record, such as the inbox; neither gets the status icon.
  const isHandled = channel && isManagedLine(channel);
  return (
    <>
      {Boolean(count) && <span className="channel-count">{count}</span>}
      {isHandled && (
        <FaIcon icon={iconFromStatus(channel.managedStatus, channel.managedLatest, channel.lastWrite)} />
      )}
    </>
  );
}

/** A channel that somebody else opened from a template, and that the signed-in person handles. */
export const isManagedLine = ({ kind, ownerId }: ChannelDisplay, userId = currentContext.userId): boolean =>
  kind === ChannelKind.Managed && ownerId !== userId;

/** The farther back, the less exactly. */
function dateFormat(lastWrite: string): string {
  // Counts whole days and drops the rest, so 3 days and 20 hours are 3 and still read as time from
  // now. Days 4 to 6 use "agendaDate", 7 to 365 "month", and from 366 on "year". A time slightly
  // ahead of this device's clock gives 0 and falls under the first case.
  const days = dayjs().diff(lastWrite, "day");
  if (days <= 3) return "fromNow";
  return LanguageDateFormats.formatForLang(days <= 6 ? "agendaDate" : days <= 365 ? "month" : "year");
}
