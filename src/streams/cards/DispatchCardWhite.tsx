import TaskResponseView from "../detail/TaskResponseView";
import AttachmentLayout from "./AttachmentLayout";
import CommentPreview from "./CommentPreview";
import { cardOf } from "./cardOf";
import { cardStyle } from "./cardStyle";
import DispatchBodyView from "./DispatchBodyView";
import { useDispatchCardController } from "./DispatchCardController";
import { DispatchDisplayAction } from "./DispatchDisplayAction";
import DispatchHeaderLine from "./DispatchHeaderLine";
import DispatchIconBar from "./DispatchIconBar";
import { asTitle, titleMode } from "./dispatchTitle";
import LikedByLine from "./LikedByLine";
import UnsentNote from "./UnsentNote";

/** For lists about one person: it leaves out whose the dispatch is. */
export default cardOf(function DispatchCardWhite({ dispatch }) {
  const card = useDispatchCardController(dispatch);
  const title = titleMode(dispatch) !== "swimlane" && asTitle(dispatch);
  return (
    <article className="dispatchCard" style={{ ...cardStyle(dispatch), background: "#fff" }}>
      {title && (
        <p className="text-muted" dir="auto">
          {title}
        </p>
      )}
      <AttachmentLayout dispatch={dispatch} onClick={card.clicked} />
      <DispatchHeaderLine dispatch={dispatch} onClick={card.clicked} />
      <DispatchBodyView dispatch={dispatch} onClick={card.clicked} />
      <UnsentNote dispatch={dispatch} />
      <TaskResponseView dispatch={dispatch} />
      <DispatchIconBar
        dispatch={dispatch}
        onComment={card.toggleDisplayRelay(DispatchDisplayAction.Comment)}
        onClick={card.clicked}
      />
      <LikedByLine dispatch={dispatch} variant="profile" />
      <CommentPreview dispatch={dispatch} card={card} />
      {card.popups}
    </article>
  );
});
