/*
 * Lays out a card that is headed by the icon and tracker name of a dispatch, with its content, the
 * note on sending, the task response, likes and comments below. One controller serves the whole
 * card: the header button, date, attachments, heading and body share its click handler, and the
 * comment preview receives the controller itself. The wrapper supplies the current dispatch and
 * draws another component while that dispatch is waiting.
 */
import TaskResponseView from "../detail/TaskResponseView";
import AttachmentLayout from "./AttachmentLayout";
import CommentPreview from "./CommentPreview";
import { cardOf } from "./cardOf";
import { cardStyle } from "./cardStyle";
import DispatchBodyView from "./DispatchBodyView";
import { useDispatchCardController } from "./DispatchCardController";
import DispatchDate, { DispatchIcon } from "./DispatchDate";
import DispatchHeaderLine from "./DispatchHeaderLine";
import DispatchLabelDots from "./DispatchLabelDots";
import { SecurityMark } from "./DispatchSecurityIcon";
import LikedByLine from "./LikedByLine";
import UnsentNote from "./UnsentNote";

/** Tells what a dispatch is rather than whose. */
export default cardOf(function DispatchIconCard({ dispatch }) {
  // Its popups are elements that this card has to place itself, which it does last. The state of
  // this hook begins anew when the wrapper switches from the waiting card to this one.
  const card = useDispatchCardController(dispatch);
  return (
    <article className="dispatchCard" style={cardStyle(dispatch)}>
      <header className="icon-bar">
        <button type="button" className="plain-button dispatch-kind" onClick={card.clicked}>
          <DispatchIcon dispatch={dispatch} />
          {dispatch.trackerName}
        </button>
        <SecurityMark security={dispatch.security} className="fa-lg" />
        <DispatchDate dispatch={dispatch} onClick={card.clicked} withIcon={false} />
        <DispatchLabelDots dispatch={dispatch} className="label-dots" />
      </header>
      <AttachmentLayout dispatch={dispatch} onClick={card.clicked} />
      <DispatchHeaderLine dispatch={dispatch} onClick={card.clicked} />
      <DispatchBodyView dispatch={dispatch} isNamed onClick={card.clicked} />
      <UnsentNote dispatch={dispatch} />
      <TaskResponseView dispatch={dispatch} />
      <LikedByLine dispatch={dispatch} variant="profile" />
      <CommentPreview dispatch={dispatch} card={card} />
      {card.popups}
    </article>
  );
});
