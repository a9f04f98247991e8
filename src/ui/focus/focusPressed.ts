/**
 * Safari gives a pressed button or box the focus only if it has a `tabindex`, be it the usual one. What people do next
 * goes by the focus: they type another name after a tick, save by keyboard, move on by arrows.
 */
export function focusPressed(): void {
  const prepare = ({ target }: MouseEvent) => {
    const place = target as Element;
    const control = place.closest("label")?.control ?? place.closest<HTMLElement>("button, input");
    if (control && !control.hasAttribute("tabindex")) control.tabIndex = 0;
  };
  document.addEventListener("mousedown", prepare, { capture: true });
}
