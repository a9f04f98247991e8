type Press = Pick<PointerEvent, "pointerType" | "pressure">;

/** Screen readers press like a mouse, but without pressure. */
export function pressedBy({ pointerType, pressure }: Press): "finger" | "mouse" | "screen reader" {
  if (pointerType !== "mouse") return "finger";
  return pressure > 0 ? "mouse" : "screen reader";
}
