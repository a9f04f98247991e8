type Gap = Pick<MutationRecord, "target" | "previousSibling">;

/** Milliseconds. What leaves later, such as a row that is scrolled out of sight, doesn't leave because of the press. */
const longestWait = 5000;

/** Milliseconds in which whoever knows better puts the focus elsewhere. */
const patience = 100;

/**
 * What was pressed by keyboard may leave with that: a list gives way to its entry, a deleted entry to the next one.
 * Whoever goes by the focus then goes on with what stands in its place, and hears it. What was only moved, or disabled
 * for a while, has the focus back.
 */
export function goOnNearby(): void {
  let held: HTMLElement | null = null;
  let wasDisabled = false;
  /** What it was taken out of. */
  let gap: Gap | undefined;
  let timer: ReturnType<typeof setTimeout>;
  const hold = () => {
    held = document.activeElement as HTMLElement | null;
    wasDisabled = false;
    gap = undefined;
  };
  const goOn = () => {
    if (document.activeElement !== document.body || !(gap || wasDisabled)) return;
    const next = held?.isConnected ? held : gap && partAt(gap);
    if (next && next.tabIndex < 0) next.tabIndex = -1;
    next?.focus({ preventScroll: true });
  };
  const observer = new MutationObserver((changes) => {
    for (const change of changes) {
      const lost = gap?.target ?? held;
      if ([...change.removedNodes].some((node) => node.contains(lost))) gap = change;
    }
    wasDisabled ||= Boolean(held?.matches("button:disabled"));
    if (document.activeElement === document.body) setTimeout(goOn, patience);
  });
  const follow = ({ detail }: MouseEvent) => {
    observer.disconnect();
    clearTimeout(timer);
    hold();
    // Only mice and fingers count their clicks.
    if (detail > 0) return;
    observer.observe(document.body, { childList: true, subtree: true, attributeFilter: ["disabled"] });
    timer = setTimeout(() => observer.disconnect(), longestWait);
  };
  document.addEventListener("click", follow, { capture: true });
  document.addEventListener("focusin", hold);
}

function partAt({ target, previousSibling }: Gap): HTMLElement | null {
  const main = document.querySelector("main");
  // Another screen, or the one below a dialog.
  if (target.contains(main)) return main;
  const around = target as HTMLElement;
  const before = previousSibling?.isConnected ? (previousSibling as HTMLElement | Text) : undefined;
  const next = before ? before.nextElementSibling : around.firstElementChild;
  // A mere text can't have the focus, but what it stands in can.
  const part = (next as HTMLElement | null) ?? (before instanceof HTMLElement ? before : around);
  return part.querySelector<HTMLElement>("h1, h2, h3") ?? part;
}
