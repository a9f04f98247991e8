import { useEffect, useState } from "react";
import { historyEntry } from "../../core/support/platform/historyEntry";
import { pressedBy } from "./presses/pressedBy";

type LeftText = { text: HTMLElement; caret?: Range; place?: string };

/** Lists of choices are left out: they would open again. */
const focusedText = ':focus:is(textarea, [role="textbox"], input[type="text"]:not([role="combobox"]))';

/** Whoever goes on to one of these has left the text. A `fieldset` is a field of several controls. */
const field = ".MuiInputBase-root, fieldset:not(:focus-within)";

const layerOf = (element: Element) => element.closest(".MuiModal-root, dialog");

/** Where somebody was writing who has just pressed a button by mouse. A finger would bring the keyboard back. */
let left: LeftText | undefined;

/**
 * Whoever presses a button by mouse in the middle of a text writes on once the dialog or menu that it opened is closed.
 * These give the focus back to the button.
 */
export function followWriting(): void {
  /** By the button that will have the focus back. */
  const texts = new WeakMap<Element, LeftText>();
  const leave = (event: PointerEvent) => {
    const pressed = event.target as Element;
    const text = pressedBy(event) === "mouse" && document.querySelector<HTMLElement>(focusedText);
    const isLeft = text && !text.contains(pressed) && !pressed.closest(field);
    left = isLeft ? { text, caret: caretIn(text), place: historyEntry() } : undefined;
  };
  const moveOn = ({ key }: KeyboardEvent) => {
    if (key === "Tab") left = undefined;
  };
  const follow = ({ target, relatedTarget }: FocusEvent) => {
    const [now, before] = [target as Element, relatedTarget as Element | null];
    if (left && before && layerOf(before) !== layerOf(now)) texts.set(before, left);
    const text = texts.get(now);
    // By then the dialog is done, and whoever wants the focus elsewhere has it there.
    if (text) queueMicrotask(() => comeBack(now, text));
  };
  const comeBack = (button: Element, text: LeftText) => {
    const { activeElement } = document;
    // What was chosen in a menu has opened a dialog, which comes back here, too.
    if (activeElement && layerOf(activeElement) !== layerOf(button)) return;
    texts.delete(button);
    if (activeElement === button) writeOnIn(text);
  };
  document.addEventListener("pointerdown", leave, { capture: true });
  document.addEventListener("keydown", moveOn, { capture: true });
  document.addEventListener("focusin", follow);
}

/** For a button that stays where it is, such as "Save". Whoever presses it by keyboard next stays there, too. */
export function writeOn(): void {
  if (left) writeOnIn(left);
  left = undefined;
}

/** For what takes the place of a text for a while and is no dialog. */
export function useWritingAfter(isOpen: boolean): void {
  useEffect(() => {
    const text = isOpen ? left : undefined;
    if (text) return () => writeOnIn(text);
  }, [isOpen]);
}

/** For a question that came by a press in the middle of a text. Who decides to go on there calls what it gives. */
export function useWayBack(): () => void {
  const [text] = useState(left);
  return () => text && writeOnIn(text);
}

function writeOnIn({ text, caret, place }: LeftText): void {
  // A link led elsewhere, as from a profile to another chat: until that is drawn, the old one still shows.
  if (place !== historyEntry()) return;
  text.focus({ preventScroll: true });
  if (caret) moveCaret(caret);
}

/** A field knows where its caret was; a formatted text would go on at its start. */
function caretIn(text: HTMLElement): Range | undefined {
  const selection = window.getSelection();
  return text.isContentEditable && selection?.rangeCount ? selection.getRangeAt(0).cloneRange() : undefined;
}

function moveCaret(caret: Range): void {
  const selection = window.getSelection();
  selection?.removeAllRanges();
  selection?.addRange(caret);
}
