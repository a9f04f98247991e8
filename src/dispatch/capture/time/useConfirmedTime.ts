import { useState } from "react";
import type { CaptureControlProps } from "../CaptureControlProps";
import { isOn } from "../CaptureProperty";

type ClockProps = Pick<CaptureControlProps, "component" | "value" | "onChange" | "disabled">;

/**
 * A time that a box confirms. Without its tick the entry has no time, but the last one stays for the next tick.
 * `read` makes a time of what the schema suggests, `propose` one of the clock.
 */
export function useConfirmedTime(
  { component, value, onChange, disabled }: ClockProps,
  read: (given: unknown) => string | undefined,
  propose: () => string,
) {
  const [remembered, setRemembered] = useState(() => {
    const suggested = component.default || component.$suggested;
    return suggested ? read(suggested) : undefined;
  });
  const stored = value === undefined || value === null ? undefined : read(value);
  const isLocked = disabled || isOn(component.$capture?.readonly, false);

  function confirm(isConfirmed: boolean) {
    if (isConfirmed) return onChange(remembered ?? propose());
    setRemembered(stored);
    // A missing value would get the default again; an empty one says that there is no time.
    onChange(component.default ? "" : undefined);
  }

  return {
    text: stored ?? remembered,
    isSet: stored !== undefined,
    isLocked,
    hasBox: isOn(component.$capture?.confirm, true),
    confirm,
  };
}
