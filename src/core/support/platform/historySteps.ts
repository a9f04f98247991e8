import { currentPath } from "./currentPath";

type Guard = (event: PopStateEvent) => void;

let guard: Guard | undefined;

// Joins before the router does, as only those who heard of a step earlier can keep it from the others.
window.addEventListener("popstate", (event) => guard?.(event));

/** Steps through the tab's history. */
export const historySteps = {
  /** Has whoever holds unsaved work stop those back and forward. Answers with the way to end it. */
  guardWith(next: Guard): () => void {
    guard = next;
    return () => {
      if (guard === next) guard = undefined;
    };
  },
  /** The path from which somebody stepped to where they are; none where the client was opened there. */
  get from(): string | undefined {
    return window.history.state?.from;
  },
};

const { history } = window;
const { pushState, replaceState } = history;
// Each step of the router notes where it was made, so that no link has to say it. What takes a place was reached by the
// same step. Steps from outside have no state.
history.pushState = (state, title, url) => {
  const here = history.state;
  // A second click on a link comes before its screen is drawn. The way back would lead to the same screen once more.
  const isSecond = state && here && url && new URL(url, window.location.href).href === window.location.href;
  if (isSecond) history.replaceState({ ...state, idx: here.idx }, title, url);
  else pushState.call(history, state && { ...state, from: currentPath() }, title, url);
};
history.replaceState = (state, ...to) =>
  replaceState.call(history, state && { ...state, from: historySteps.from }, ...to);
