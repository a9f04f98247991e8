import { useState } from "react";
import { UserProfileDialog } from "../../ui/embedded";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import { useFoundPlace } from "../../ui/layout/usePlaceHere";

/** Opens the profile again that lay over the screen when somebody left it, whatever had opened it. */
export default function ProfileLeft() {
  const [id, setId] = useState(useFoundPlace<string>("profile"));
  const focusNext = useNextFocus();
  const close = () => {
    setId(undefined);
    // The row that had opened it was drawn anew since.
    focusNext(() => document.querySelector<HTMLElement>(`main [data-user="${id}"]`));
  };
  return <UserProfileDialog open={Boolean(id)} id={id} close={close} />;
}
