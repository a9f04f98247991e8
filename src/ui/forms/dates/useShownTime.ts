import { type RefObject, useLayoutEffect, useRef } from "react";

/**
 * Has a browser's own time field show this text. With a `value`, React would also write it into the attribute, and
 * Firefox then empties what stands beside a deleted hour.
 */
export function useShownTime(text: string): RefObject<HTMLInputElement | null> {
  const input = useRef<HTMLInputElement>(null);
  useLayoutEffect(() => {
    if (input.current && input.current.value !== text) input.current.value = text;
  });
  return input;
}
