import TaskResponseView from "../detail/TaskResponseView";
import AttachmentLayout from "./AttachmentLayout";
import CommentPreview from "./CommentPreview";
import { cardOf } from "./cardOf";
import { cardStyle } from "./cardStyle";
import DispatchBodyView from "./DispatchBodyView";
import { useDispatchCardController } from "./DispatchCardController";
import DispatchCardHeader from "./DispatchCardHeader";
import { DispatchDisplayAction } from "./DispatchDisplayAction";
import DispatchHeaderLine from "./DispatchHeaderLine";
import DispatchIconBar from "./DispatchIconBar";
import LikedByLine from "./LikedByLine";
import UnsentNote from "./UnsentNote";

/** How streams show a dispatch. */
export default cardOf(function DispatchCard({ dispatch }) {
  const card = useDispatchCardController(dispatch);
  return (
    <article className="dispatchCard" style={cardStyle(dispatch)}>
      <DispatchCardHeader
        dispatch={dispatch}
        onClick={card.clicked}
        onProfile={card.profile}
        onActionEvent={card.toggleDisplay}
      />
      <AttachmentLayout dispatch={dispatch} onClick={card.clicked} />
      <DispatchIconBar
        dispatch={dispatch}
        onComment={card.toggleDisplayRelay(DispatchDisplayAction.Comment)}
        onClick={card.clicked}
      />
      <DispatchHeaderLine dispatch={dispatch} onClick={card.clicked} />
      <DispatchBodyView dispatch={dispatch} onClick={card.clicked} />
      <UnsentNote dispatch={dispatch} />
      <TaskResponseView dispatch={dispatch} />
      <LikedByLine dispatch={dispatch} variant="profile" />
      <CommentPreview dispatch={dispatch} card={card} />
      {card.popups}
    </article>
  );
});
