/*
 * Draws one inbox entry as a list item whose whole content is a button, so a press anywhere on it
 * selects the entry. New entries and those on their way to another step get a class of their own.
 * The dates depend on the format of the screen.
 */
import { memo } from "react";
import { FormattedMessage } from "react-intl";
import { Platform } from "../../core/support/platform/Platform";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import UserAvatar from "../../ui/avatars/UserAvatar";
import DateText from "../../ui/dates/DateText";
import { classNames } from "../../ui/layout/classNames";
import InboxBadge from "./InboxBadge";
import InboxTitle from "./InboxTitle";

/**
 * The memo compares these three, so onSelect must keep its identity between renders, and isMoved
 * is a plain flag so that one entry's move redraws only its own line.
 */
type InboxLineProps = { entry: InboxEntry; isMoved: boolean; onSelect: (entry: InboxEntry) => void };

/** Drawn anew only when its entry changes, not whenever one of hundreds is opened. */
export default memo(function InboxLine({ entry, isMoved, onSelect }: InboxLineProps) {
  // Large screens show the creation date alone. Others show it relative to now, and add the last
  // update if updatedAt differs from createdAt.
  const { description, createdAt, updatedAt, sourceId, state } = entry;
  return (
    <li>
      <button
        type="button"
        className={classNames(
          "plain-button inbox-line",
          state === "new" && "inbox-line-new",
          isMoved && "inbox-line-moved",
        )}
        onClick={() => onSelect(entry)}
      >
        <UserAvatar id={sourceId} size={40} className="inbox-face" />
        <span className="inbox-title">
          <InboxTitle entry={entry} />
        </span>
        <InboxBadge entry={entry} />
        <span className="inbox-description text-muted">
          <bdi>{description}</bdi>
        </span>
        <span className="inbox-date text-muted">
          <DateText date={createdAt} format={Platform.isLargeFormat ? "lll" : "fromNow"} />
          {!Platform.isLargeFormat && updatedAt !== createdAt && (
            <>
              {" · "}
              <FormattedMessage id="inbox.last.updated" defaultMessage="last update" />
              <DateText date={updatedAt} format="fromNow" />
            </>
          )}
        </span>
      </button>
    </li>
  );
});
