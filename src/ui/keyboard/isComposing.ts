import type { KeyboardEvent } from "react";

/**
 * Whether a key chooses characters of Japanese, Chinese or Korean, and means nothing to the field. Safari ends the word
 * before the Enter that confirms it, and marks that one by its code alone.
 */
export const isComposing = ({ nativeEvent, keyCode }: KeyboardEvent): boolean =>
  nativeEvent.isComposing || keyCode === 229;
