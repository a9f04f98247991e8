import { backKeyPressed } from "../dialogs/backKey";
import { isFocusLost, takeLostFocus } from "./lostFocus";

/** Milliseconds. What leaves later, such as a row that is scrolled out of sight, doesn't leave because of the press. */
const longestWait = 5000;

/** Milliseconds in which whoever knows better puts the focus elsewhere. */
const patience = 100;

/** What takes the focus that was lost in a dialog, within 50 milliseconds. */
const dialogFrame = ".MuiModal-root > *";

/**
 * What was pressed by keyboard may leave with that: a list gives way to its entry, a deleted entry to the next one.
 * Whoever goes by the focus then goes on with what stands in its place, and hears it. What was only moved, or disabled
 * for a while, has the focus back.
 */
export function goOnNearby(): void {
  let held: HTMLElement | null = null;
  /** Where `held` lost the focus: what it was taken out of, or itself, if it was disabled. */
  let lostAt: Node | undefined;
  let before: Node | null = null;
  let timer: ReturnType<typeof setTimeout>;
  const hold = () => {
    held = document.activeElement as HTMLElement | null;
    lostAt = undefined;
  };
  const goOn = () => {
    if (lostAt) takeLostFocus(held?.isConnected ? held : partAt(lostAt, before));
  };
  const observer = new MutationObserver((changes) => {
    for (const { removedNodes, target, previousSibling } of changes) {
      if (![...removedNodes].some((node) => node.contains(lostAt ?? held))) continue;
      lostAt = target;
      before = previousSibling;
    }
    if (held?.matches("button:disabled")) lostAt ??= held;
    if (lostAt) setTimeout(goOn, patience);
  });
  const follow = (clicks: number) => {
    observer.disconnect();
    clearTimeout(timer);
    hold();
    // Only mice and fingers count their clicks.
    if (clicks > 0) return;
    observer.observe(document.body, { childList: true, subtree: true, attributeFilter: ["disabled"] });
    timer = setTimeout(() => observer.disconnect(), longestWait);
  };
  document.addEventListener("click", ({ detail }) => follow(detail), { capture: true });
  // What opened a dialog may be gone by the time at which a phone's back key closes it.
  backKeyPressed.listen(() => follow(0));
  document.addEventListener("focusin", ({ target }) => {
    const isStillLost = lostAt && (target as Element).matches(dialogFrame) && isFocusLost(lostAt);
    if (!isStillLost) hold();
  });
}

function partAt(place: Node, before: Node | null): HTMLElement {
  const main = document.querySelector("main");
  // Another screen, what is open on it by its address, or the one below a dialog.
  if (main && place.contains(main)) return main.querySelector("h1") ?? main;
  const around = place as HTMLElement;
  // A place of its own, such as that of "Today" in a calendar's header, has nothing to say without it.
  if (!around.hasChildNodes() && around.parentElement) return around.parentElement;
  const former = before?.isConnected ? (before as HTMLElement | Text) : undefined;
  const next = former ? former.nextElementSibling : around.firstElementChild;
  // A mere text can't have the focus, but what it stands in can.
  const part = (next as HTMLElement | null) ?? (former instanceof HTMLElement ? former : around);
  const heading = part.querySelector<HTMLElement>("h1, h2, h3");
  // A day's card is one button: its heading alone doesn't say which day, and can't be pressed by keyboard.
  return heading?.closest<HTMLElement>("[role=button]") ?? heading ?? part;
}
