/** Milliseconds. Whoever hears nothing of a screen for longer has begun to read it. */
const patience = 3000;

/** Those of a menu beside it come first. */
const headings = ":is(h1, h2, h3):not(nav *)";

/** Screen readers scroll to what has the focus: from today to a calendar's first month, or from where one was before. */
export function isInSight(place: HTMLElement): boolean {
  const { top, bottom } = place.getBoundingClientRect();
  return bottom >= 0 && top < window.innerHeight;
}

/**
 * Gives the focus to a screen that has just opened, so that people hear where they are: by the name that the menus give
 * it, or else by its heading, which may be drawn later. A screen that has the focus since the one before says nothing.
 */
export function enterScreen(screen: HTMLElement): void {
  const saysItsName = screen.hasAttribute("aria-label") && document.activeElement !== screen;
  screen.focus({ preventScroll: true });
  if (saysItsName) return;
  const goToHeading = () => {
    // Somebody has gone on meanwhile.
    if (document.activeElement !== screen) return observer.disconnect();
    const heading = [...screen.querySelectorAll<HTMLElement>(headings)].find(
      (each) => each.textContent && isInSight(each),
    );
    if (!heading) return;
    observer.disconnect();
    heading.tabIndex = -1;
    heading.focus({ preventScroll: true });
  };
  const observer = new MutationObserver(goToHeading);
  observer.observe(screen, { childList: true, subtree: true, characterData: true });
  setTimeout(() => observer.disconnect(), patience);
  goToHeading();
}
