/**
 * Safari gives a pressed button or box the focus only if it has a `tabindex`, be it the usual one. What people do next
 * goes by the focus: they type another name after a tick, save by keyboard, move on by arrows. Under a finger it stays
 * where it is, and so does the soft keyboard.
 */
export function focusPressed({ target, pointerType }: PointerEvent): void {
  if (pointerType !== "mouse") return;
  const place = target as Element;
  const control = place.closest("label")?.control ?? place.closest<HTMLElement>("button, input");
  if (control && !control.hasAttribute("tabindex")) control.tabIndex = 0;
}
