/*
 * Draws the comments that LocalCommentCache gives for a dispatch, as single lines or in full. A
 * comment may carry an `item` that tells how its sending goes. Both forms read it through isUnsent
 * to mark a comment as not sent, but only the full one offers to send it again or discard it, and
 * hands that choice back to the cache.
 */
import { Button } from "@mui/material";
import type { SyntheticEvent } from "react";
import { FormattedMessage } from "react-intl";
import { useMinute } from "../../core/support/dates/useMinute";
import { truncate } from "../../core/support/texts/texts";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { UserService } from "../../people/users/UserService";
import UserAvatar from "../../ui/avatars/UserAvatar";
import { classNames } from "../../ui/layout/classNames";
import InlineMarkdownText from "../../ui/text/InlineMarkdownText";
import RichTextView from "../../ui/text/RichTextView";
import { textDirection } from "../../ui/text/textDirection";
import { LocalCommentCache, type ShownComment } from "../cards/LocalCommentCache";
import TapArea from "../cards/TapArea";
import { timeAgo } from "./timeAgo";

export type DispatchCommentListProps = {
  dispatch: Dispatch;
  /** "simple": a line each, for cards. */
  variant?: "simple";
  /** Most comments shown; a line tells how many more there are. */
  limit?: number;
  className?: string;
  onClick?: (event: SyntheticEvent) => void;
};

export default function DispatchCommentList(props: DispatchCommentListProps) {
  const { dispatch, variant, limit, className, onClick } = props;
  const comments = LocalCommentCache.getComments(dispatch);
  if (comments.length === 0) return null;
  // With 5 comments and a limit of 3, the first 3 are taken and the line below speaks of 2 more. A
  // limit above the count gives a negative number and so no line; without a limit, slice takes
  // them all.
  const others = limit === undefined ? 0 : comments.length - limit;
  const Comment = variant === "simple" ? SimpleComment : FullComment;
  return (
    <TapArea className={classNames("dispatch-comments", variant, className)} onClick={onClick}>
      {comments
        .slice(0, limit)
        .map((comment) => comment.text?.trim() && <Comment key={comment.id} {...comment} />)}
      {others > 0 && (
        <p className="text-muted">
          <FormattedMessage
            id="dispatch.more-comments"
            defaultMessage=".. and {count} more"
            values={{ count: others }}
          />
        </p>
      )}
    </TapArea>
  );
}

const longestLine = 128;
/**
 * A waiting comment counts only once it has been tried, so one just posted isn't marked as failed.
 * One on its way doesn't count, nor does a withdrawn one, for which the full form has its own
 * note.
 */
const isUnsent = ({ item }: ShownComment) =>
  item && !item.isWithdrawn && (item.state === "waiting" ? item.tried : item.state !== "sending");

/**
 * Line breaks and runs of spaces become one space before the cut, so they don't use up the length.
 */
function SimpleComment(comment: ShownComment) {
  // The line takes its direction from the text, not from the name. The bdi element keeps a name in
  // the other direction from mixing up the order of name, dash and text.
  return (
    <p className="text-muted" dir={textDirection(comment.text ?? "")}>
      <bdi>{UserService.displayName(comment.userName)}</bdi>
      {" - "}
      <InlineMarkdownText
        text={truncate((comment.text ?? "").replace(/\s+/g, " "), longestLine)}
        tag="span"
      />
      {isUnsent(comment) && (
        <span className="text-danger">
          {" "}
          <NotSent />
        </span>
      )}
    </p>
  );
}

function FullComment(comment: ShownComment) {
  const { userId, userName, text, updatedAt } = comment;
  // Called for its effect on rendering alone: the age below is worked out while rendering, so it
  // only moves on when the comment is drawn again.
  useMinute();
  return (
    <div className="full-comment">
      <UserAvatar id={userId} size={20} profilePopup />
      <div>
        <p className="full-comment-head">
          <bdi>{UserService.displayName(userName)}</bdi>
          <small className="text-muted">{timeAgo(updatedAt)}</small>
        </p>
        <RichTextView text={text} linkify videos={false} allowSelect />
        {isUnsent(comment) && <UnsentActions comment={comment} />}
        {comment.item?.isWithdrawn && <WithdrawnNote hasArrived={comment.item.state === "sent"} />}
      </div>
    </div>
  );
}

const NotSent = () => <FormattedMessage id="dispatch.comment-unsent" defaultMessage="Not sent" />;

/**
 * Stands in place of the unsent buttons once a comment is withdrawn. State "sent" means that it
 * came too late; in any other state the outcome is still open.
 */
const WithdrawnNote = ({ hasArrived }: { hasArrived: boolean }) => (
  <small role="status" className="text-muted">
    {hasArrived ? (
      <FormattedMessage
        id="comment.arrived"
        defaultMessage="It had arrived already. Comments can't be taken back."
      />
    ) : (
      <FormattedMessage
        id="outbox.withdrawing"
        defaultMessage="It may have arrived already, and is being taken back."
      />
    )}
  </small>
);

function UnsentActions({ comment }: { comment: ShownComment }) {
  return (
    <div role="status" className="unsent-comment">
      <span className="text-danger">
        <NotSent />
      </span>
      <Button size="small" onClick={() => LocalCommentCache.sendAgain(comment)}>
        <FormattedMessage id="button.send-again" defaultMessage="Send again" />
      </Button>
      <Button size="small" color="inherit" onClick={() => LocalCommentCache.giveUp(comment)}>
        <FormattedMessage id="button.discard" defaultMessage="Discard" />
      </Button>
    </div>
  );
}
