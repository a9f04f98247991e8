/*
 * Draws a dispatch in full for the inbox: attachments, tracker values, body, task response and the
 * first comments, one below the other. A single card controller supplies the handlers for all
 * parts and the popups they open, which are rendered at the end of the card. The plain variant
 * swaps the icon bar for a line with date and labels, and may drop the header.
 */
import TrackerValuesView from "../../dispatch/display/TrackerValuesView";
import AttachmentLayout from "../cards/AttachmentLayout";
import { cardOf } from "../cards/cardOf";
import { cardStyle } from "../cards/cardStyle";
import { useDispatchCardController } from "../cards/DispatchCardController";
import DispatchCardHeader from "../cards/DispatchCardHeader";
import type { DispatchCardProps } from "../cards/DispatchCardProps";
import DispatchDate from "../cards/DispatchDate";
import { DispatchDisplayAction } from "../cards/DispatchDisplayAction";
import DispatchFullBody from "../cards/DispatchFullBody";
import DispatchIconBar from "../cards/DispatchIconBar";
import DispatchLabelDots from "../cards/DispatchLabelDots";
import LikedByLine from "../cards/LikedByLine";
import UnsentNote from "../cards/UnsentNote";
import DispatchCommentList from "../detail/DispatchCommentList";
import TaskResponseView from "../detail/TaskResponseView";

type ExpandedCardProps = DispatchCardProps & {
  /** For readers who know whose entry it is: its own dispatches go without their author, and all without icons. */
  isPlain?: boolean;
};

/** A dispatch with all that was entered, to be read without opening it. */
export function ExpandedCard({ dispatch, userContext, isPlain }: ExpandedCardProps) {
  const card = useDispatchCardController(dispatch);
  // Shared by the icon bar and the comment list, so both lead to the same action; a plain card
  // offers it through the list alone.
  const comment = card.toggleDisplayRelay(DispatchDisplayAction.Comment);
  // A card that isn't plain has its header in any case. On a plain one with userContext u1, a
  // dispatch of u1 goes without and one of u2 keeps it, as its author would otherwise be unknown.
  // With no userContext there is nobody to compare with, and the header is left out.
  const hasHeader = !isPlain || (userContext && userContext !== dispatch.userId);
  return (
    <article className="dispatchCard" style={cardStyle(dispatch)}>
      {hasHeader && (
        <DispatchCardHeader
          dispatch={dispatch}
          onClick={card.clicked}
          onProfile={card.profile}
          onActionEvent={card.toggleDisplay}
        />
      )}
      <AttachmentLayout dispatch={dispatch} onClick={card.clicked} />
      <TrackerValuesView dispatch={dispatch} />
      <DispatchFullBody dispatch={dispatch} showTrackers={false} />
      <UnsentNote dispatch={dispatch} />
      <TaskResponseView dispatch={dispatch} />
      {isPlain ? (
        <div className="inbox-card-date">
          <DispatchDate dispatch={dispatch} onClick={card.clicked} />
          <DispatchLabelDots dispatch={dispatch} />
        </div>
      ) : (
        <DispatchIconBar dispatch={dispatch} onComment={comment} onClick={card.clicked} />
      )}
      <LikedByLine dispatch={dispatch} variant="profile" />
      <DispatchCommentList dispatch={dispatch} variant="simple" limit={3} onClick={comment} />
      {card.popups}
    </article>
  );
}

/**
 * The named export stays unwrapped, so that the headerless card can set isPlain before it applies
 * cardOf itself.
 */
export default cardOf(ExpandedCard);
