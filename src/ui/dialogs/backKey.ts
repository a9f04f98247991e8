import { type RefObject, useEffect } from "react";
import { AppEvent } from "../../core/support/events/AppEvent";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { followLayers, openLayers } from "./openLayers";

/** Comes before the key closes anything. */
export const backKeyPressed = new AppEvent("backKeyPressed");

/** What is open within a screen or a dialog, the latest last. */
const parts: { place: RefObject<Element | null>; close: () => void }[] = [];

/** The field whose choices lie over what stands below it. They are no layer: the keyboard stays in the field. */
const fieldWithChoices = () => document.querySelector<HTMLElement>("input[aria-expanded=true]");

const pressEscape = (from?: Element | null) =>
  from?.dispatchEvent(new KeyboardEvent("keydown", { key: "Escape", bubbles: true }));

/** Presses the button that leaves a page, which may ask first. What has none closes as by Escape. */
function closeTopmost(): void {
  backKeyPressed.send();
  const layer = openLayers().at(-1);
  const field = fieldWithChoices();
  if (field && (!layer || layer.contains(field))) return void pressEscape(field);
  const part = parts.findLast(({ place }) => !layer || layer.contains(place.current));
  const button = layer?.querySelector<HTMLElement>("[data-back-key]");
  if (part) part.close();
  else if (button) button.click();
  else pressEscape(layer);
}

/** The shell leaves the key to the client as long as somebody listens to it. */
function listen(): void {
  if (parts.length > 0 || openLayers().length > 0 || fieldWithChoices())
    document.addEventListener("backbutton", closeTopmost);
  else document.removeEventListener("backbutton", closeTopmost);
}

/** Lets the back key of a phone close what lies over the screen, before it leaves the screen. */
export const followBackKey = () => followLayers(listen);

/** Lets the back key close what is open at this place without being a layer of its own, as dialogs are. */
export function useBackKey(isOpen: boolean, place: RefObject<Element | null>, onBack?: () => void): void {
  const close = useStableCallback(onBack);
  useEffect(() => {
    if (!isOpen) return;
    const part = { place, close };
    parts.push(part);
    listen();
    return () => {
      parts.splice(parts.indexOf(part), 1);
      listen();
    };
  }, [isOpen, place, close]);
}
