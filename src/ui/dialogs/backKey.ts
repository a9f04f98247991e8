const layers = "body > .MuiModal-root";

/** Dialogs, menus and sheets in sight, the topmost last. */
const openLayers = () => [...document.querySelectorAll(`${layers}:not(.MuiModal-hidden)`)];

/** Presses the button that leaves a page, which may ask first. What has none closes as by Escape. */
function closeTopmost(): void {
  const layer = openLayers().at(-1);
  const button = layer?.querySelector<HTMLElement>("[data-back-key]");
  if (button) button.click();
  else layer?.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));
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
