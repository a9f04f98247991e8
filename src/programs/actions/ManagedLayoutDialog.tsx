import { useEffect, useRef, useState } from "react";
import { useAppContext } from "../../core/server/useSession";
import LayoutPage from "../../pages/LayoutPage";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";

type ManagedLayoutDialogProps = {
  opts?: {
    /** The layout. */
    id?: string;
    /** "confirm" asks before the dialog closes, on the phone; so it does unless given. */
    closeBehavior?: string;
  };
  open: boolean;
  close: () => void;
};

/** A page of the org as a form, which its own cells can close. */
export default function ManagedLayoutDialog({ opts = {}, open, close }: ManagedLayoutDialogProps) {
  const { userId } = useAppContext();
  const [title, setTitle] = useState("");
  const { id, closeBehavior = "confirm" } = opts;
  // What a form saves may be stored only after somebody has left it.
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = open;
    return () => {
      isOpen.current = false;
    };
  }, [open]);
  return (
    <ResponsiveDialog
      open={open}
      close={close}
      variant="managed"
      title={title}
      confirm={closeBehavior === "confirm"}
    >
      <LayoutPage
        id={id}
        context={userId}
        scroll={false}
        title={setTitle}
        callback={(_name, value) => {
          if (value === "close" && isOpen.current) close();
        }}
      />
    </ResponsiveDialog>
  );
}
