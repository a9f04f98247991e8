import { type KeyboardEvent, useRef } from "react";

/** Acts when Shift is pressed and released by itself, not when it makes a capital letter. */
export function useLoneShift(act: () => void) {
  const isAlone = useRef(false);
  const forget = () => {
    isAlone.current = false;
  };
  return {
    onKeyDown: ({ key, repeat }: KeyboardEvent) => {
      if (!repeat) isAlone.current = key === "Shift";
    },
    onKeyUp: ({ key }: KeyboardEvent) => {
      if (key === "Shift" && isAlone.current) act();
      forget();
    },
    onPointerDown: forget,
    onBlur: forget,
  };
}
