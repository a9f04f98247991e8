import { useState } from "react";
import { UserProfileDialog } from "../../ui/embedded";
import { isInSight } from "../../ui/focus/enterScreen";
import { useNextFocus } from "../../ui/focus/useNextFocus";
import { useFoundPlace } from "../../ui/layout/usePlaceHere";

/** Opens the profile again that lay over the screen when somebody left it, whatever had opened it. */
export default function ProfileLeft() {
  const [id, setId] = useState(useFoundPlace<string>("profile"));
  const focusNext = useNextFocus();
  const close = () => {
    setId(undefined);
    // The row or face that had opened it was drawn anew since. Whoever writes a message stays there.
    const find = () =>
      document.activeElement?.matches("textarea")
        ? undefined
        : [...document.querySelectorAll<HTMLElement>(`main [data-user="${id}"]`)].find(isInSight);
    focusNext(find, { preventScroll: true });
  };
  return <UserProfileDialog open={Boolean(id)} id={id} close={close} />;
}
