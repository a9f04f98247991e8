/*
 * Draws a row of buttons for like, comment, bookmark and, for admins, done, followed by the
 * security mark, the date and the label dots. A map made from the dispatch's user and values
 * decides which buttons are offered. Each mark is read from the dispatch and toggled on that same
 * dispatch, while the comment button and the date hand their clicks to the caller. The row holds
 * no copy of these states, so a toggle shows once the row is rendered again.
 */
import { type SyntheticEvent, useMemo } from "react";
import { useIntl } from "react-intl";
import { DispatchActionIcons } from "../../core/org/DispatchActionIcons";
import { AppContext } from "../../core/server/AppContext";
import { formatNumber } from "../../core/support/numbers/numbers";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchAction } from "../../dispatch/service/DispatchAction";
import { DispatchEventState } from "../../dispatch/service/DispatchEventState";
import FaIcon from "../../ui/icons/FaIcon";
import { classNames } from "../../ui/layout/classNames";
import DispatchDate from "./DispatchDate";
import DispatchLabelDots from "./DispatchLabelDots";
import { SecurityMark } from "./DispatchSecurityIcon";
import { LocalCommentCache } from "./LocalCommentCache";
import { toggleEvent } from "./toggleEvent";

type DispatchIconBarProps = {
  dispatch: Dispatch;
  onComment?: (event: SyntheticEvent) => void;
  /** For the date. */
  onClick?: (event: SyntheticEvent) => void;
  /** Pattern for the dispatch's day, in place of the way in which people say it. */
  dateFormat?: string;
  className?: string;
};

/**
 * What readers can do with a dispatch at a touch, and when it was. Whoever draws it draws it again when the dispatch
 * changes, as cards do.
 */
export default function DispatchIconBar(props: DispatchIconBarProps) {
  const { dispatch, onComment, onClick, dateFormat, className } = props;
  const { formatMessage } = useIntl();
  const { userId, values } = dispatch;
  // The map is kept as long as userId and values are the same references. Values that were changed
  // in place would leave the old set of buttons standing.
  const offered = useMemo(() => DispatchActionIcons.iconMap(userId, values), [userId, values]);
  // Pairs the state of a mark with the click that toggles it, to be spread into a button. Both
  // halves take the same action, so a button can't show one mark and toggle another.
  const mark = (event: DispatchAction) => ({
    isOn: DispatchEventState.userHasEvent(dispatch, event),
    onClick: () => toggleEvent(dispatch, event),
  });
  return (
    <div className={classNames("icon-bar", className)}>
      {offered[DispatchActionIcons.Like] && (
        <BarButton
          label={formatMessage({ id: "dispatch.like", defaultMessage: "Like" })}
          icon="far fa-heart"
          iconOn="fas fa-heart text-danger"
          count={DispatchEventState.eventCount(dispatch, DispatchAction.Like)}
          {...mark(DispatchAction.Like)}
        />
      )}
      {offered[DispatchActionIcons.Comment] && (
        <BarButton
          label={formatMessage({ id: "dispatch.comment", defaultMessage: "Comment" })}
          icon="far fa-comment-alt"
          count={LocalCommentCache.count(dispatch)}
          onClick={(event) => onComment?.(event)}
        />
      )}
      {offered[DispatchActionIcons.Bookmark] && (
        <BarButton
          label={formatMessage({ id: "dispatch.bookmark", defaultMessage: "Bookmark" })}
          icon="far fa-bookmark"
          iconOn="fas fa-bookmark text-dark"
          {...mark(DispatchAction.Bookmark)}
        />
      )}
      {offered[DispatchActionIcons.TaskGlobal] && AppContext.isAdmin && (
        <BarButton
          label={formatMessage({ id: "dispatch.process", defaultMessage: "Done" })}
          icon="far fa-circle"
          iconOn="far fa-check text-dark"
          {...mark(DispatchAction.Process)}
        />
      )}
      <SecurityMark security={dispatch.security} />
      <div className="icon-bar-end">
        <DispatchDate dispatch={dispatch} dateFormat={dateFormat} onClick={onClick} />
        <DispatchLabelDots dispatch={dispatch} className="label-dots" />
      </div>
    </div>
  );
}

type BarButtonProps = {
  label: string;
  icon: string;
  /**
   * Used while isOn is true. A button without it, such as the comment button, keeps its one icon.
   */
  iconOn?: string;
  /** Of a mark that the person can put on the dispatch. */
  isOn?: boolean;
  count?: number;
  onClick: (event: SyntheticEvent) => void;
};

/**
 * isOn stays undefined for a button that isn't a toggle. React then leaves out aria-pressed, so
 * that a screen reader doesn't announce a state that the button doesn't have.
 */
function BarButton({ label, icon, iconOn, isOn, count = 0, onClick }: BarButtonProps) {
  // This is false at zero, and React draws nothing for false, where a bare 0 would appear as text.
  // With a count of 3 the button shows "3" and its label becomes "Like, 3"; with 0 the label stays
  // "Like".
  const number = count > 0 && formatNumber(count, "0,0");
  return (
    <button
      type="button"
      className="plain-button icon-bar-button"
      aria-label={number ? `${label}, ${number}` : label}
      aria-pressed={isOn}
      onClick={onClick}
    >
      <FaIcon icon={(isOn && iconOn) || icon} />
      {number && <small>{number}</small>}
    </button>
  );
}
