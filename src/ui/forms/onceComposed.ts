import type { ChangeEvent, CompositionEvent } from "react";

/**
 * For a text field that takes some characters only. While a phone's keyboard composes a word, the field keeps it as it
 * is: the keyboard would write the word once more behind a text that was put in its place.
 */
export const onceComposed = (settle: (typed: string) => string, change: (text: string) => void) => ({
  onChange({ target, nativeEvent }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) {
    const typed = target.value;
    const settled = (nativeEvent as InputEvent).isComposing ? typed : settle(typed);
    if (settled !== typed) {
      const caret = settle(typed.slice(0, target.selectionStart ?? typed.length)).length;
      target.value = settled;
      // Another text puts the caret behind its end.
      target.setSelectionRange(caret, caret);
    }
    change(settled);
  },
  onCompositionEnd: ({ target }: CompositionEvent) => change(settle((target as HTMLInputElement).value)),
});
