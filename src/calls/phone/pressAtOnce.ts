import type { MouseEvent, PointerEvent } from "react";

/** Acts when a finger touches, not when it leaves: people type numbers fast. The keyboard presses as ever. */
export function pressAtOnce(onPress: () => void) {
  return {
    onPointerDown: ({ button }: PointerEvent) => button === 0 && onPress(),
    onClick: ({ detail }: MouseEvent) => detail === 0 && onPress(),
  };
}
