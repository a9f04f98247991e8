import { type ReactNode, type SyntheticEvent, useEffect } from "react";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchDialogs } from "../../ui/embedded";
import { takePlaceBefore } from "../../ui/layout/thrownPage";
import { useCardDialogs } from "./CardDialogs";
import { DispatchDisplayAction } from "./DispatchDisplayAction";
import { useDispatchChanges } from "./useDispatchChanges";

type Tap = (event?: SyntheticEvent) => void;

/** What a touch of a card's parts does; the same for every kind of card. */
export type DispatchCardController = {
  /** Opens the dispatch. */
  clicked: Tap;
  /** Opens the profile of the person whom the dispatch is about. */
  profile: Tap;
  toggleDisplay: (action?: DispatchDisplayAction) => void;
  toggleDisplayRelay: (action: DispatchDisplayAction) => Tap;
  /** To be drawn at the end of the card. */
  popups: ReactNode;
};

/** Every card has one. It also draws the card again when somebody likes, answers or comments on the dispatch here. */
export function useDispatchCardController(dispatch: Dispatch): DispatchCardController {
  useDispatchChanges(dispatch.id);
  const { open, dialog } = useCardDialogs();

  const toggleDisplay = (action: DispatchDisplayAction = DispatchDisplayAction.Open) => {
    // A deleted dispatch is gone from its list already.
    if (action === DispatchDisplayAction.Delete) return;
    open((close) => (
      <DispatchDialogs
        dispatchId={dispatch.id}
        userId={dispatch.userId}
        dispatch={dispatch}
        action={action}
        onClose={close}
      />
    ));
  };
  const openAgain = useStableCallback(toggleDisplay);
  useEffect(() => {
    const before = takePlaceBefore<DispatchDisplayAction>(`post ${dispatch.id}`);
    if (before) openAgain(before);
  }, [dispatch.id, openAgain]);
  const toggleDisplayRelay =
    (action: DispatchDisplayAction): Tap =>
    (event) => {
      event?.preventDefault();
      toggleDisplay(action);
    };
  return {
    clicked: toggleDisplayRelay(DispatchDisplayAction.Open),
    profile: toggleDisplayRelay(DispatchDisplayAction.Profile),
    toggleDisplay,
    toggleDisplayRelay,
    popups: dialog,
  };
}
