import BorderedBox from "../../ui/layout/BorderedBox";
import { classNames } from "../../ui/layout/classNames";
import DispatchCommentList from "../detail/DispatchCommentList";
import { cardOf } from "./cardOf";
import DispatchBodyView from "./DispatchBodyView";
import { useDispatchCardController } from "./DispatchCardController";
import type { DispatchCardProps } from "./DispatchCardProps";
import DispatchHeaderLine from "./DispatchHeaderLine";
import UnsentNote from "./UnsentNote";

const look = { borderLeft: "4px solid", background: "#f5f5f5" };

/** A few lines, for lists with little room. */
export default cardOf(function DispatchCompactCard({ dispatch, className }) {
  const card = useDispatchCardController(dispatch);
  return (
    <>
      <BorderedBox
        left
        color={dispatch.color}
        style={{ ...look, cursor: "pointer" }}
        className={classNames("compact-card small", className)}
        onClick={card.clicked}
      >
        <DispatchHeaderLine dispatch={dispatch} variant="small" />
        <DispatchBodyView dispatch={dispatch} />
        <UnsentNote dispatch={dispatch} />
        <DispatchCommentList dispatch={dispatch} variant="simple" limit={4} />
      </BorderedBox>
      {card.popups}
    </>
  );
}, UnsentCompactCard);

function UnsentCompactCard({ dispatch, className }: DispatchCardProps) {
  return (
    <BorderedBox
      left
      color={dispatch.color}
      style={look}
      className={classNames("compact-card small", className)}
    >
      <DispatchHeaderLine dispatch={dispatch} variant="small" />
      <DispatchBodyView dispatch={dispatch} />
      <UnsentNote dispatch={dispatch} />
    </BorderedBox>
  );
}
