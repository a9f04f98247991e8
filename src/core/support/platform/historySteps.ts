type Guard = (event: PopStateEvent) => void;

let guard: Guard | undefined;

// Joins before the router does, as only those who heard of a step earlier can keep it from the others.
window.addEventListener("popstate", (event) => guard?.(event));

/** Steps back and forward through the tab's history, which whoever holds unsaved work may stop. */
export const historySteps = {
  /** Answers with the way to end it. */
  guardWith(next: Guard): () => void {
    guard = next;
    return () => {
      if (guard === next) guard = undefined;
    };
  },
};
