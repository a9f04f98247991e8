import type { PointerEvent } from "react";

/** Screen readers press like a mouse, but without pressure. */
export const isMousePress = ({ pointerType, pressure }: PointerEvent) =>
  pointerType === "mouse" && pressure > 0;
