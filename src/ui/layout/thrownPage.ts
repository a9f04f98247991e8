import { useEffect, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { Log } from "../../core/support/Log";

/** Milliseconds. Who comes back later begins with what is new. */
const longestLook = 30 * 60_000;
const item = "thrown page";

const tellers = new Map<string, () => unknown>();
const places = new Map<string, unknown>();

/** The place on a screen is none on the next one, nor another person's. */
const keyOf = (name: string) =>
  [AppContext.userId, window.history.state?.idx, window.location.href, name].join(" ");

/**
 * Phones throw the page away while somebody looks at another app. `tell` says where they are when they go, and the page
 * to which they come back has it by `placeBefore`. Gives back what ends that.
 */
export function tellPlace(name: string, tell: () => unknown): () => void {
  tellers.set(name, tell);
  // Much goes on by itself until the page is thrown away.
  if (document.hidden) keep();
  return () => {
    if (tellers.get(name) !== tell) return;
    tellers.delete(name);
    // A form closes as soon as its entry is stored.
    if (document.hidden) keep();
  };
}

export const placeBefore = <Place>(name: string) => places.get(keyOf(name)) as Place | undefined;

/** Somebody came back to a page that was thrown away, and has done nothing yet: what opens by itself did so before. */
export const isJustBack = () => places.size > 0;

/** A state that its person finds again, too. Its values are plain data. */
export function useLastingState<State>(name: string, initial: State) {
  const [state, setState] = useState<State>(() => placeBefore<State>(name) ?? initial);
  useEffect(() => tellPlace(name, () => state), [name, state]);
  return [state, setState] as const;
}

/** For what must not open twice. */
export function takePlaceBefore<Place>(name: string): Place | undefined {
  const place = placeBefore<Place>(name);
  places.delete(keyOf(name));
  return place;
}

/** What a dialog shows, if any. Of several parts of the screen that could open it again, the first one does. */
export function useLastingDialog<Opened>(name: string, isLasting: (opened: Opened) => boolean = () => true) {
  const [opened, setOpened] = useState(() => takePlaceBefore<Opened>(name));
  const lasting = opened && isLasting(opened) ? opened : undefined;
  useEffect(() => (lasting ? tellPlace(name, () => lasting) : undefined), [name, lasting]);
  return [opened, setOpened] as const;
}

/** Some browsers keep their storage to themselves. */
function inTab(change: (storage: Storage) => void): void {
  try {
    change(sessionStorage);
  } catch (failure) {
    Log.info(`No place is kept: ${Log.text(failure)}`);
  }
}

const keep = () => {
  // Who looks elsewhere again before their screen is there comes back to it all the same.
  const told = new Map(places);
  for (const [name, tell] of tellers) told.set(keyOf(name), tell());
  if (told.size > 0)
    inTab((tab) => tab.setItem(item, JSON.stringify({ leftAt: Date.now(), told: [...told] })));
};
/** A duplicate of the tab would find it, too. */
const forget = () => inTab((tab) => tab.removeItem(item));

inTab((tab) => {
  const { leftAt, told } = JSON.parse(tab.getItem(item) ?? "{}");
  if (Date.now() - leftAt < longestLook) for (const [key, place] of told) places.set(key, place);
});
forget();
document.addEventListener("visibilitychange", () => (document.hidden ? keep() : forget()));
// Who reloads the page before their eyes wants to see what is new. It is hidden only after this.
window.addEventListener("pagehide", () => {
  tellers.clear();
  places.clear();
});
// Who does something goes on from there. A phone's back key and screen readers only click.
for (const act of ["pointerdown", "wheel", "keydown", "click"])
  document.addEventListener(act, () => places.clear(), { capture: true, passive: true, once: true });

/** Screens, days, dialogs and forms. Long lists find their rows by themselves. */
const areas = () => [...document.querySelectorAll(".scroll-area, .day-card-page, .MuiDialog-paper")];
tellPlace("scrolled", () => placeBefore("scrolled") ?? areas().map(({ scrollTop }) => scrollTop));

function scrollBack(): void {
  const now = areas();
  const before = placeBefore<number[]>("scrolled");
  if (now.length === before?.length) for (const [index, top] of before.entries()) now[index]!.scrollTop = top;
}

if (places.size > 0) {
  // A screen arrives in parts, and each of them moves what stands below.
  const growth = new ResizeObserver(scrollBack);
  const arrival = new MutationObserver(() => {
    for (const area of areas()) for (const part of area.children) growth.observe(part);
    if (places.size === 0) for (const observer of [arrival, growth]) observer.disconnect();
  });
  arrival.observe(document, { childList: true, subtree: true });
}
