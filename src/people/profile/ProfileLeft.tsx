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
    // The row that had opened it was drawn anew since. Whoever pressed a face elsewhere on the page stays there.
    const rows = `main :is(button[data-user="${id}"], [data-user="${id}"] .user-avatar-face)`;
    focusNext(() => [...document.querySelectorAll<HTMLElement>(rows)].find(isInSight));
  };
  return <UserProfileDialog open={Boolean(id)} id={id} close={close} />;
}
