import type { ChangeEvent, CompositionEvent } from "react";

/**
 * For a text field that takes some characters only. While a phone's keyboard composes a word, the field keeps it as it
 * is: the keyboard would write the word once more behind a text that was put in its place.
 */
export const onceComposed = (settle: (typed: string) => string, change: (text: string) => void) => ({
  onChange: ({ target, nativeEvent }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) =>
    change((nativeEvent as InputEvent).isComposing ? target.value : settle(target.value)),
  onCompositionEnd: ({ target }: CompositionEvent) => change(settle((target as HTMLInputElement).value)),
});
