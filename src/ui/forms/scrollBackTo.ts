/** Keeps a button under the mouse when the entries around it have moved: the next press there means the same one. */
export function scrollBackTo(top: number, button: HTMLElement): void {
  let area = button.parentElement;
  while (area && !/auto|scroll/.test(getComputedStyle(area).overflowY)) area = area.parentElement;
  if (area) area.scrollTop += button.getBoundingClientRect().top - top;
}
