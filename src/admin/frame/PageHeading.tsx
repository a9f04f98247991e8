import type { ReactNode } from "react";
import { takeLostFocus } from "../../ui/focus/lostFocus";

/**
 * Whoever chose the page on one that is gone now goes on here, past the console's long menu, and hears where they are.
 * A page that was just loaded begins with the menus.
 */
function goOnHere(heading: HTMLElement | null): void {
  if (navigator.userActivation?.hasBeenActive) takeLostFocus(heading);
}

/** What a page of the console is called. */
export default function PageHeading({ children }: { children: ReactNode }) {
  return (
    <h1 ref={goOnHere} tabIndex={-1}>
      {children}
    </h1>
  );
}
