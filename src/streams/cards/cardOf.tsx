import { type ComponentType, memo } from "react";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import PartBoundary from "../../ui/loading/PartBoundary";
import type { DispatchCardProps } from "./DispatchCardProps";
import UnsentCard from "./UnsentCard";
import { useCurrentDispatch } from "./useCurrentDispatch";
import "./cards.css";

/** Makes a card of what draws a dispatch. One that can't be drawn costs its own place, not that of the list. */
export function cardOf(
  Content: ComponentType<DispatchCardProps>,
  /** Draws what has no place on the server yet. */
  Unsent: ComponentType<DispatchCardProps> = UnsentCard,
) {
  return memo((props: DispatchCardProps) => {
    const dispatch = useCurrentDispatch(props.dispatch);
    const Card = LocalDispatches.isWaiting(dispatch) ? Unsent : Content;
    return (
      <PartBoundary of={dispatch}>
        <Card {...props} dispatch={dispatch} />
      </PartBoundary>
    );
  });
}
