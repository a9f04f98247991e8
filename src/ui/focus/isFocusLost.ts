/** Whatever had the focus is gone, and nobody has put it elsewhere meanwhile. */
export const isFocusLost = () => document.activeElement === document.body;
