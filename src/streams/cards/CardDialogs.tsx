import { createContext, type ReactNode, useContext, useState } from "react";

type DrawDialog = (close: () => void) => ReactNode;
type Open = (dialog: DrawDialog) => void;

const SharedDialogs = createContext<Open | undefined>(undefined);

/**
 * The place of all dialogs that cards within open. A card of a long list can leave the page while somebody writes in
 * its dialog.
 */
export function CardDialogs({ children }: { children: ReactNode }) {
  const { open, dialog } = useOneDialog();
  return (
    <SharedDialogs value={open}>
      {children}
      {dialog}
    </SharedDialogs>
  );
}

/** How a card opens a dialog, and what it has to draw for it. */
export function useCardDialogs(): { open: Open; dialog: ReactNode } {
  const shared = useContext(SharedDialogs);
  const own = useOneDialog();
  return shared ? { open: shared, dialog: null } : own;
}

function useOneDialog(): { open: Open; dialog: ReactNode } {
  const [opened, setOpened] = useState<{ draw: DrawDialog }>();
  return {
    open: (draw) => setOpened({ draw }),
    // A dialog that has a last word after its closing must not close the one that was opened since.
    dialog: opened?.draw(() => setOpened((now) => (now === opened ? undefined : now))),
  };
}
