import { followLayers, openLayers } from "./openLayers";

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
  followLayers(() => {
    if (openLayers().length > 0) document.addEventListener("backbutton", closeTopmost);
    else document.removeEventListener("backbutton", closeTopmost);
  });
}
