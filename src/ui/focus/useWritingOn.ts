import { type PointerEvent, useRef } from "react";
import { isMousePress } from "./isMousePress";

/** Lists of choices are left out: they would open again. */
const focusedText = ':focus:is(textarea, [role="textbox"], input[type="text"]:not([role="combobox"]))';

const placeInHistory = () => window.history.state?.key;

/**
 * Whoever presses a button by mouse in the middle of a text writes on afterwards. A finger would bring the keyboard
 * back.
 */
export function useWritingOn() {
  const written = useRef<HTMLElement>(null);
  const caret = useRef<Range>(undefined);
  const place = useRef<string>(undefined);
  return {
    /** For the button's `onPointerDown`. */
    keepText(event: PointerEvent): void {
      written.current = isMousePress(event) ? document.querySelector<HTMLElement>(focusedText) : null;
      caret.current = written.current?.isContentEditable ? caretOnPage() : undefined;
      place.current = placeInHistory();
    },
    writeOn(): void {
      // A link led elsewhere, as from a profile to another chat: until that is drawn, the old one still shows.
      if (place.current === placeInHistory()) {
        written.current?.focus({ preventScroll: true });
        if (caret.current) moveCaret(caret.current);
      }
      written.current = null;
      caret.current = undefined;
    },
  };
}

/** A field knows where its caret was; a formatted text would go on at its start. */
function caretOnPage(): Range | undefined {
  const selection = window.getSelection();
  return selection?.rangeCount ? selection.getRangeAt(0).cloneRange() : undefined;
}

function moveCaret(caret: Range): void {
  const selection = window.getSelection();
  selection?.removeAllRanges();
  selection?.addRange(caret);
}
