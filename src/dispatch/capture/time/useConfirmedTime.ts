import { useEffect, useState } from "react";
import { isMissing } from "../../../core/support/documents/isMissing";
import type { CaptureControlProps } from "../CaptureControlProps";
import { isOn } from "../CaptureProperty";

type ClockProps = Pick<
  CaptureControlProps,
  "component" | "value" | "onChange" | "onStart" | "disabled" | "isContinued"
>;

/**
 * A time that a box confirms. Without its tick the entry has no time, but the last one stays for the next tick. Where the
 * schema wants no box, a new entry has what the schema suggests from the start, or else no time until somebody chooses
 * one. An older one without a time keeps the box, or whoever opens it would answer with the suggestion.
 * `read` makes a time of what the schema suggests, `propose` one of the clock.
 */
export function useConfirmedTime(
  { component, value, onChange, onStart, disabled, isContinued }: ClockProps,
  read: (given: unknown) => string | undefined,
  propose: () => string,
) {
  const [remembered, setRemembered] = useState(() => {
    const suggested = component.default || component.$suggested;
    return suggested ? read(suggested) : undefined;
  });
  const stored = value === undefined || value === null ? undefined : read(value);
  const isLocked = disabled || isOn(component.$capture?.readonly, false);
  const [wasLeftOut] = useState(isContinued && isMissing(value));
  const hasBox = wasLeftOut || isOn(component.$capture?.confirm, true);

  const lacksTime = !hasBox && !isLocked && isMissing(value);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is the first time, whatever is suggested by then
  useEffect(() => {
    if (lacksTime && remembered !== undefined) onStart(remembered);
  }, [lacksTime]);

  function confirm(isConfirmed: boolean) {
    if (isConfirmed) return onChange(remembered ?? propose());
    setRemembered(stored);
    onChange(undefined);
  }

  return {
    text: stored ?? remembered,
    isSet: stored !== undefined || !hasBox,
    isLocked,
    hasBox,
    confirm,
  };
}
