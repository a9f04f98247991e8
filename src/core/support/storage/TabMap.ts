import { Log } from "../Log";

/** What a tab knows besides the server, and still knows after a reload. Its values are plain data. */
export class TabMap<Value> extends Map<string, Value> {
  /** After more than `longestAway` milliseconds without its page, a tab begins anew. */
  constructor(name: string, longestAway = Number.POSITIVE_INFINITY) {
    super();
    // Some browsers keep this storage to themselves.
    try {
      const { leftAt, entries } = JSON.parse(sessionStorage.getItem(name) ?? "{}");
      // A duplicate of the tab would find it, too, when it is long done.
      sessionStorage.removeItem(name);
      if (Date.now() - leftAt < longestAway) for (const [key, value] of entries) this.set(key, value);
    } catch (failure) {
      Log.info(`Nothing is known of ${name}: ${Log.text(failure)}`);
    }
    window.addEventListener("pagehide", () => {
      try {
        sessionStorage.setItem(name, JSON.stringify({ leftAt: Date.now(), entries: [...this] }));
      } catch (failure) {
        Log.error(failure);
      }
    });
  }
}
