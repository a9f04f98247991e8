import { type RefObject, useEffect } from "react";
import { useLocation } from "react-router";
import { historyEntry } from "../../core/support/platform/historyEntry";
import { isWriting } from "../../ui/keyboard/isWriting";

const fields = "input, textarea, select, [contenteditable]";

/**
 * After a look at a picture, a click on a message or a press on a button, people write on: what they type or paste
 * while no field has the focus belongs to the message.
 */
export function useTypingAnywhere(input: RefObject<HTMLTextAreaElement | null>): void {
  const { key: shown } = useLocation();
  useEffect(() => {
    const follow = (event: KeyboardEvent) => {
      if (!isWriting(event) || (event.target as Element).closest(fields)) return;
      // Until the chat that was just chosen is drawn, this one still shows: what is typed isn't meant for its people.
      if (shown !== historyEntry()) return;
      const field = input.current;
      // An open dialog or menu hides all else from screen readers, and has the keys.
      if (!field || field.closest('[aria-hidden="true"]')) return;
      field.focus();
      // Where it hasn't had the focus yet, as on a tablet, the caret stands before what was begun earlier.
      if (field.selectionEnd === 0) field.setSelectionRange(field.value.length, field.value.length);
    };
    document.addEventListener("keydown", follow);
    return () => document.removeEventListener("keydown", follow);
  }, [input, shown]);
}
