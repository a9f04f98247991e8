import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchCommentList from "../detail/DispatchCommentList";
import type { DispatchCardController } from "./DispatchCardController";
import { DispatchDisplayAction } from "./DispatchDisplayAction";

/** The first comments of a card; a touch leads to all of them. */
export default function CommentPreview({
  dispatch,
  card,
}: {
  dispatch: Dispatch;
  card: DispatchCardController;
}) {
  return (
    <DispatchCommentList
      dispatch={dispatch}
      variant="simple"
      limit={3}
      onClick={card.toggleDisplayRelay(DispatchDisplayAction.Comment)}
    />
  );
}
