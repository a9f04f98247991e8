import { useEffect, useRef } from "react";

/** Gives the focus to a form's next step, so that whoever doesn't see it hears it. */
export function useStepFocus(step: number) {
  const place = useRef<HTMLDivElement>(null);
  const shown = useRef(step);
  useEffect(() => {
    if (shown.current !== step) place.current?.focus({ preventScroll: true });
    shown.current = step;
  }, [step]);
  return place;
}
