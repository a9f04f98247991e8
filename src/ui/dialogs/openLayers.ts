const layers = "body > :is(.MuiModal-root, dialog)";

/** Dialogs, menus and sheets in sight, the topmost last. */
export const openLayers = () => [...document.querySelectorAll(`${layers}:not(.MuiModal-hidden)`)];

/** Hears when one may have opened or closed. Answers with the way to stop. */
export function followLayers(listener: () => void): () => void {
  const watch = new MutationObserver(() => {
    // Some stay when they are closed, and only hide.
    for (const layer of document.querySelectorAll(layers))
      watch.observe(layer, { attributeFilter: ["class"] });
    listener();
  });
  watch.observe(document.body, { childList: true });
  return () => watch.disconnect();
}
