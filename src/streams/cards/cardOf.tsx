import { type ComponentType, memo } from "react";
import PartBoundary from "../../ui/components/PartBoundary";
import type { DispatchCardProps } from "./DispatchCardProps";
import { useCurrentDispatch } from "./useCurrentDispatch";
import "./cards.css";

/** Makes a card of what draws a dispatch. One that can't be drawn costs its own place, not that of the list. */
export function cardOf(Content: ComponentType<DispatchCardProps>) {
  return memo((props: DispatchCardProps) => {
    const dispatch = useCurrentDispatch(props.dispatch);
    return (
      <PartBoundary of={dispatch}>
        <Content {...props} dispatch={dispatch} />
      </PartBoundary>
    );
  });
}
