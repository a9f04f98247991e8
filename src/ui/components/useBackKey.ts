import { useContext, useEffect, useRef } from "react";
import { UNSAFE_NavigationContext } from "react-router";
import { Platform } from "../../core/support/Platform";
import { useStableCallback } from "../../core/support/useStableCallback";
import { useStepGuard } from "./useStepGuard";

/** How to close what lies over the screen, the topmost last. */
let pages: readonly (() => void)[] = [];

/** On the phone, the back key closes what lies over the screen before it leaves the screen itself. */
export function useBackKey(isOpen: boolean, close: (() => void) | undefined): void {
  const press = useStableCallback(close);
  useEffect(() => {
    if (!isOpen || !Platform.isMobile) return;
    pages = [...pages, press];
    return () => {
      pages = pages.filter((other) => other !== press);
    };
  }, [isOpen, press]);
}

/** Stands once in the phone's client, and hears the key for all of them. */
export function BackKeyListener() {
  const { navigator } = useContext(UNSAFE_NavigationContext);
  const isOwnStep = useRef(false);

  // Some pages have a place in the history, and go back by themselves when they are closed.
  useEffect(() => {
    const { go } = navigator;
    Object.assign(navigator, {
      go(steps: number) {
        isOwnStep.current = true;
        go(steps);
      },
    });
    return () => {
      Object.assign(navigator, { go });
    };
  }, [navigator]);

  useStepGuard(
    () => {
      const isKey = !isOwnStep.current;
      isOwnStep.current = false;
      return isKey && pages.length > 0;
    },
    () => {
      pages.at(-1)?.();
      return false;
    },
  );
  return null;
}
