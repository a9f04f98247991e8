import { useState } from "react";
import { isMissing } from "../../../core/support/isMissing";
import type { CaptureControlProps } from "../CaptureControlProps";
import { isOn } from "../CaptureProperty";

type ClockProps = Pick<CaptureControlProps, "component" | "value" | "onChange" | "disabled">;

/**
 * A time that a box confirms. Without its tick the entry has no time, but the last one stays for the next tick.
 * `read` makes a time of what the schema suggests, `propose` one of the clock.
 */
export function useConfirmedTime(
  { component, value, onChange, disabled }: ClockProps,
  read: (given: unknown) => string,
  propose: () => string,
) {
  const [remembered, setRemembered] = useState(() => {
    const suggested = component.default || component.$suggested;
    return suggested ? read(suggested) : undefined;
  });
  const isSet = !isMissing(value);
  const isLocked = disabled || isOn(component.$capture?.readonly, false);

  function confirm(isConfirmed: boolean) {
    if (isConfirmed) return onChange(remembered ?? propose());
    setRemembered(read(value));
    // A missing value would get the default again; an empty one says that there is no time.
    onChange(component.default ? "" : undefined);
  }

  return {
    text: isSet ? read(value) : remembered,
    isSet,
    isLocked,
    hasBox: isOn(component.$capture?.confirm, true),
    confirm,
  };
}
