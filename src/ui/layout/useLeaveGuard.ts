import { useContext, useEffect, useRef } from "react";
import { type Navigator, UNSAFE_NavigationContext, useLocation } from "react-router";
import { historySteps } from "../../core/support/platform/historySteps";

type LeaveGuard = {
  /** Something would be lost now. */
  readonly exists: boolean;
  /** Asks, and answers whether to go ahead. */
  mayLeave: () => Promise<boolean>;
};

/** The router numbers the entries of the tab's history. */
const entryNumber = (state: { idx?: number } | null): number => state?.idx ?? 0;

/**
 * Has links, menus and the back key wait for the question about what would be lost. This router can't be asked to wait,
 * so its ways to elsewhere are taken over while the guarded page is open. `guard` stays the same one.
 */
export function useLeaveGuard(guard: LeaveGuard): void {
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
        if (!guard.exists || (await guard.mayLeave())) go(...to);
      };
    Object.assign(navigator, { push: asking(push), replace: asking(replace) });

    // The browser has gone back already when it says so: it is sent forward again until the answer is there.
    let isReturning = false;
    const leave = historySteps.guardWith(async (event) => {
      const steps = entryNumber(event.state) - entry.current;
      if (isReturning) event.stopImmediatePropagation();
      if (isReturning || !steps || !guard.exists) {
        isReturning = false;
        return;
      }
      event.stopImmediatePropagation();
      isReturning = true;
      window.history.go(-steps);
      if (await guard.mayLeave()) window.history.go(steps);
    });
    return () => {
      Object.assign(navigator, { push, replace });
      leave();
    };
  }, [navigator, guard]);
}
