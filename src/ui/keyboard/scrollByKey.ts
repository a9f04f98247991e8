const scrollKey = /^( |Arrow(Up|Down)|Page(Up|Down)|Home|End)$/;

/** What has another use for these keys. */
const fields = "input, textarea, select, [contenteditable], audio, video";

const controls = "a, button, input, textarea, select, [tabindex]";

/** What scrolls around an element, or is the element itself. */
function areaAround(element: Element | null): Element | undefined {
  for (let area = element; area; area = area.parentElement) {
    const isLong = area.scrollHeight > area.clientHeight;
    if (isLong && /auto|scroll/.test(getComputedStyle(area).overflowY)) return area;
  }
}

/** What a key scrolled last. */
let lastArea: Element | undefined;

/**
 * What people read: it lies in the middle, and dialogs and menus lie over all else there. Where a row beside it has
 * taken the focus along, it is the row's list.
 */
function findRead(): Element | null {
  const isLost = document.activeElement === document.body && lastArea?.isConnected;
  const { left, top, width, height } = isLost
    ? lastArea!.getBoundingClientRect()
    : new DOMRect(0, 0, window.innerWidth, window.innerHeight);
  const read = document.elementFromPoint(left + width / 2, top + height / 2);
  // In a field, the next Space would write.
  return read?.closest(fields)?.parentElement ?? read;
}

/** The browser then scrolls what is around it. */
function focusRead(): void {
  const read = findRead();
  const area = areaAround(read);
  // The area itself would show a frame.
  const part = [...(area?.children ?? [])].find((child) => child.contains(read)) ?? area;
  if (!(part instanceof HTMLElement)) return;
  if (part.tabIndex < 0) part.tabIndex = -1;
  part.focus({ preventScroll: true });
}

/** Gives the first control in sight the focus, unless another one there has it. Answers whether it did. */
export function focusInSight(focused: HTMLElement): boolean {
  const read = findRead();
  // Some screens scroll as a whole, below the bar.
  const isLong = document.documentElement.scrollHeight > window.innerHeight;
  const screen = isLong ? read?.closest("main") : undefined;
  const area = areaAround(focused) ?? areaAround(read) ?? screen;
  if (!area) return false;
  const { top, bottom } =
    area === screen ? { top: screen.offsetTop, bottom: window.innerHeight } : area.getBoundingClientRect();
  const topOf = (element: Element) => element.getBoundingClientRect().top;
  const isControl = focused !== area && focused.tabIndex >= 0;
  if (isControl && topOf(focused) >= top && topOf(focused) < bottom) return false;
  for (const control of area.querySelectorAll<HTMLElement>(controls)) {
    if (control.tabIndex < 0 || topOf(control) < top) continue;
    control.focus({ focusVisible: true });
    if (control === document.activeElement) return true;
  }
  return false;
}

/**
 * Page Down, Space and the arrows scroll what people read, and Tab goes on from there. Browsers go by the focus, which
 * often is elsewhere: a new screen or dialog has it as a whole, a pressed tab keeps it, and a row that is scrolled far
 * out of sight takes it along.
 */
export function scrollByKey(): void {
  let scrolledBy = "";
  window.addEventListener("keydown", (event) => {
    const { key, shiftKey, defaultPrevented } = event;
    // It comes before the Tab that it turns round.
    if (key === "Shift") return;
    const target = event.target as HTMLElement;
    if (scrolledBy && key === "Tab") {
      const isFarBelow = scrolledBy === "Home" && target.getBoundingClientRect().top > window.innerHeight;
      if (!shiftKey) {
        if (focusInSight(target)) event.preventDefault();
      } else if (isFarBelow || target === document.body) {
        // Home has led away from what has the focus, or its row is gone. The browser would step back from there, and now
        // does from what is in sight.
        focusInSight(target);
      }
    }
    const isPress = key === " " && target.closest("button");
    const isScrolled = scrollKey.test(key) && !defaultPrevented && !isPress && !target.closest(fields);
    scrolledBy = isScrolled ? key : "";
    if (!isScrolled) return;
    if (!areaAround(target)) focusRead();
    lastArea = areaAround(document.activeElement);
  });
}
