import { useEffect, useRef, useState } from "react";
import { useAppContext } from "../../core/server/useSession";
import LayoutPage from "../../pages/LayoutPage";
import UserNameText from "../../people/users/UserNameText";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";

type ManagedLayoutDialogProps = {
  opts?: {
    /** The layout. */
    id?: string;
    /** Whom the form is about; the signed-in person unless given. */
    user?: string;
    /** The day that it is filled in for; today unless given. */
    date?: string | Date;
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
  const { id, user, date, closeBehavior = "confirm" } = opts;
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
      title={user ? <TitleOf user={user}>{title}</TitleOf> : title}
      confirm={closeBehavior === "confirm"}
    >
      <LayoutPage
        id={id}
        context={user ?? userId}
        date={date}
        scroll={false}
        title={setTitle}
        callback={(_name, value) => {
          if (value === "close" && isOpen.current) close();
        }}
      />
    </ResponsiveDialog>
  );
}

/** Nobody should enter their own answers in the place of somebody else's. */
const TitleOf = ({ user, children }: { user: string; children: string }) => (
  <>
    {children && `${children} · `}
    <UserNameText id={user} />
  </>
);
