import { useEffect } from "react";
import { useWritingOn } from "./useWritingOn";

/**
 * For the `onPointerDown` of a button that opens something: whoever pressed it by mouse in the middle of a text writes on
 * once that is closed.
 */
export function useWritingAfter(isOpen: boolean) {
  const { keepText, writeOn } = useWritingOn();
  // biome-ignore lint/correctness/useExhaustiveDependencies: after what was open has given the focus back to its button
  useEffect(() => {
    if (!isOpen) writeOn();
  }, [isOpen]);
  return keepText;
}
