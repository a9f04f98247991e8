/** The `ref` of a box whose columns run from the oldest to the newest: it opens at its end. */
export function showNewest(box: HTMLElement | null): void {
  if (box) box.scrollLeft = document.dir === "rtl" ? -box.scrollWidth : box.scrollWidth;
}
