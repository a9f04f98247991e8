import { type MouseEvent, useState } from "react";

/** The two steps of a button that acts only after a second press, on a button that takes the place of the first. */
export function useSecondPress(act: () => void) {
  const [step, setStep] = useState<"idle" | "asking" | "answered">("idle");
  // The two buttons appear under the pointer: the second half of a double click answers nothing.
  const answering = (answer?: () => void) => (event: MouseEvent) => {
    if (event.detail === 2) return;
    setStep("answered");
    answer?.();
  };
  return {
    isAsking: step === "asking",
    /** The button that had the focus is gone after each step, so its successor takes it. */
    takesFocus: step === "answered",
    ask: () => setStep("asking"),
    cancel: answering(),
    confirm: answering(act),
  };
}
