import { createContext, type ReactNode, useContext, useEffect, useRef, useState } from "react";
import { DispatchDialogs, DispatchEditor } from "../../ui/embedded";
import { keepInPlace } from "./keepInPlace";

type DrawDialog = (close: () => void) => ReactNode;
type Open = (dialog: DrawDialog) => void;

const SharedDialogs = createContext<Open | undefined>(undefined);

/**
 * The place of all dialogs that cards within open. A card of a long list can leave the page while somebody writes in
 * its dialog.
 */
export function CardDialogs({ children }: { children: ReactNode }) {
  useDialogsAhead();
  const { open, dialog } = useOneDialog();
  return (
    <>
      <SharedDialogs value={open}>{children}</SharedDialogs>
      {/* What is opened from it lies over it, and leads back to it. */}
      {dialog && <CardDialogs>{dialog}</CardDialogs>}
    </>
  );
}

/** How a card opens a dialog, and what it has to draw for it. */
export function useCardDialogs(): { open: Open; dialog: ReactNode } {
  const shared = useContext(SharedDialogs);
  const own = useOneDialog();
  return shared ? { open: shared, dialog: null } : own;
}

function useOneDialog(): { open: Open; dialog: ReactNode } {
  const [opened, setOpened] = useState<{ draw: DrawDialog; opener: Element | null }>();
  const settle = useRef<() => void>(undefined);
  // By then the dialog has given the focus back.
  useEffect(() => {
    if (!opened) settle.current?.();
  }, [opened]);
  return {
    open: (draw) => setOpened({ draw, opener: document.activeElement }),
    // A dialog that has a last word after its closing must not close the one that was opened since.
    dialog: opened?.draw(() => {
      settle.current = keepInPlace(opened.opener);
      setOpened((now) => (now === opened ? undefined : now));
    }),
  };
}

/** Milliseconds in which the first cards have the line for themselves. */
const quietTime = 1500;

/** What a touch of a card opens is there by then, also when the line is cut. */
function useDialogsAhead(): void {
  useEffect(() => {
    const timer = setTimeout(() => {
      for (const part of [DispatchDialogs, DispatchEditor]) part.fetch().catch(() => {});
    }, quietTime);
    return () => clearTimeout(timer);
  }, []);
}
