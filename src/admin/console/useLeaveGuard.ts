import { useContext, useEffect, useRef } from "react";
import { type Navigator, UNSAFE_NavigationContext, useLocation } from "react-router";
import { historySteps } from "../../core/support/platform/historySteps";
import { unsavedWork } from "../frame/unsavedWork";

/** The router numbers the entries of the tab's history. */
const entryNumber = (state: { idx?: number } | null): number => state?.idx ?? 0;

/**
 * Has links, menus and the back key wait for the question about unsaved work. This router can't be asked to wait, so
 * its ways to elsewhere are taken over while the console is open.
 */
export function useLeaveGuard(): void {
  const { navigator } = useContext(UNSAFE_NavigationContext);
  const { key } = useLocation();
  const entry = useRef(0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each place has a number of its own
  useEffect(() => {
    entry.current = entryNumber(window.history.state);
  }, [key]);

  useEffect(() => {
    const { push, replace } = navigator;
    const asking =
      (go: Navigator["push"]): Navigator["push"] =>
      async (...to) => {
        if (!unsavedWork.exists || (await unsavedWork.mayLeave())) go(...to);
      };
    Object.assign(navigator, { push: asking(push), replace: asking(replace) });

    // The browser has gone back already when it says so: it is sent forward again until the answer is there.
    let isReturning = false;
    const leave = historySteps.guardWith(async (event) => {
      const steps = entryNumber(event.state) - entry.current;
      if (isReturning) event.stopImmediatePropagation();
      if (isReturning || !steps || !unsavedWork.exists) {
        isReturning = false;
        return;
      }
      event.stopImmediatePropagation();
      isReturning = true;
      window.history.go(-steps);
      if (await unsavedWork.mayLeave()) window.history.go(steps);
    });
    return () => {
      Object.assign(navigator, { push, replace });
      leave();
    };
  }, [navigator]);
}
