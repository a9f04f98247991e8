import { useState } from "react";

/**
 * The two steps of a button that acts only after a second press, on a button that takes the place of the first. The
 * second half of a double click doesn't reach that one (`doubleClicks.ts`).
 */
export function useSecondPress(act: () => void) {
  const [step, setStep] = useState<"idle" | "asking" | "answered">("idle");
  const cancel = () => setStep("answered");
  return {
    isAsking: step === "asking",
    /** The button that had the focus is gone after each step, so its successor takes it. */
    takesFocus: step === "answered",
    ask: () => setStep("asking"),
    cancel,
    confirm: () => {
      cancel();
      act();
    },
  };
}
