import { useContext, useEffect } from "react";
import { type Navigator, UNSAFE_NavigationContext } from "react-router";
import { useStepGuard } from "../../ui/components/useStepGuard";
import { unsavedWork } from "../frame/unsavedWork";

/**
 * Has links, menus and the back key wait for the question about unsaved work. This router can't be asked to wait, so
 * its ways to elsewhere are taken over while the console is open.
 */
export function useLeaveGuard(): void {
  const { navigator } = useContext(UNSAFE_NavigationContext);
  useStepGuard(() => unsavedWork.exists, unsavedWork.mayLeave);

  useEffect(() => {
    const { push, replace } = navigator;
    const asking =
      (go: Navigator["push"]): Navigator["push"] =>
      async (...to) => {
        if (!unsavedWork.exists || (await unsavedWork.mayLeave())) go(...to);
      };
    Object.assign(navigator, { push: asking(push), replace: asking(replace) });
    return () => {
      Object.assign(navigator, { push, replace });
    };
  }, [navigator]);
}
