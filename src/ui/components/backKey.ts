const layers = "body > .MuiModal-root";

/** Dialogs, menus and sheets in sight, the topmost last. */
const openLayers = () => [...document.querySelectorAll(`${layers}:not(.MuiModal-hidden)`)];

/** Does what Escape does. */
function closeTopmost(): void {
  const key = new KeyboardEvent("keydown", { key: "Escape", bubbles: true, cancelable: true });
  openLayers().at(-1)?.dispatchEvent(key);
}

/**
 * Lets the back key of a phone close what lies over the screen, before it leaves the screen. The shell leaves the key
 * to the client as long as somebody listens to it.
 */
export function followBackKey(): void {
  const watch = new MutationObserver(() => {
    // Some stay when they are closed, and only hide.
    for (const layer of document.querySelectorAll(layers))
      watch.observe(layer, { attributeFilter: ["class"] });
    if (openLayers().length > 0) document.addEventListener("backbutton", closeTopmost);
    else document.removeEventListener("backbutton", closeTopmost);
  });
  watch.observe(document.body, { childList: true });
}
