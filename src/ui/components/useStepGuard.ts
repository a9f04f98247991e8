import { useEffect, useRef } from "react";
import { useLocation } from "react-router";
import { historySteps } from "../../core/support/historySteps";
import { useStableCallback } from "../../core/support/useStableCallback";

/** The router numbers the entries of the tab's history, but not those of typed addresses: they stop nobody. */
const entryNumber = (state: { idx?: number } | null): number => state?.idx ?? Number.NaN;

/** While `mustWait` holds, a step back or forward through the tab's history is taken only once `mayStep` agrees. */
export function useStepGuard(mustWait: () => boolean, mayStep: () => boolean | Promise<boolean>): void {
  const { key } = useLocation();
  const entry = useRef(0);
  const waits = useStableCallback(mustWait);
  const agrees = useStableCallback(mayStep);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each place has a number of its own
  useEffect(() => {
    entry.current = entryNumber(window.history.state);
  }, [key]);

  useEffect(() => {
    // The browser has gone back already when it says so: it is sent forward again until the answer is there.
    let answer: (() => void) | undefined;
    return historySteps.guardWith((event) => {
      const steps = entryNumber(event.state) - entry.current;
      if (answer) {
        event.stopImmediatePropagation();
        answer();
        answer = undefined;
        return;
      }
      if (!waits() || !steps) return;
      event.stopImmediatePropagation();
      answer = async () => {
        if (await agrees()) window.history.go(steps);
      };
      window.history.go(-steps);
    });
  }, [waits, agrees]);
}
