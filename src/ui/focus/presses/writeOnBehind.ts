import { Keyboard } from "../../../core/start/Keyboard";
import { readingSign } from "../../layout/readingSign";
import { textDirection } from "../../text/textDirection";

/**
 * In a page that reads from the right, a Latin line or a number stands at the right end of its field, too. Who comes in
 * with a press on the room before it writes on behind it; the next press there is the place for something before it.
 */
export function writeOnBehind({ target }: MouseEvent): void {
  const isText = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
  // Others, such as the composer of a chat, put a Latin text at the left.
  if (readingSign() === 1 || !isText || !target.matches(".MuiInputBase-input")) return;
  if (target === document.activeElement && !Keyboard.isPutAway) return;
  const moveCaret = () => {
    const { value, selectionStart: start, selectionEnd } = target;
    if (start === null || start !== selectionEnd || (start > 0 && value[start - 1] !== "\n")) return;
    const [line = ""] = value.slice(start).split("\n", 1);
    if (textDirection(line) === "ltr") target.setSelectionRange(start + line.length, start + line.length);
  };
  target.addEventListener("click", moveCaret, { once: true });
}
