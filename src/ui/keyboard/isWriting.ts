type Key = Pick<KeyboardEvent, "key" | "ctrlKey" | "metaKey" | "altKey">;

/**
 * Whether a key writes or pastes. Where it is pressed on a button or a box, that belongs to the text field beside it. A
 * blank presses the button, or scrolls.
 */
export const isWriting = ({ key, ctrlKey, metaKey, altKey }: Key): boolean =>
  !altKey && (ctrlKey || metaKey ? key.toLowerCase() === "v" : key.length === 1 && key !== " ");
