import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import type { WikiPageRecord } from "./WikiPageRecord";

let visited: readonly WikiPageRecord[] = [];

/** The way by which somebody came to the page they are reading, oldest first. */
export const WikiNavigationStack = {
  /** Coming back to a page forgets it and what was visited after it, so the way never crosses itself. */
  jump(page: WikiPageRecord): void {
    const earlier = visited.findIndex(({ id }) => id === page.id);
    visited = [...(earlier < 0 ? visited : visited.slice(0, earlier)), page];
    EventBus.send(EventBus.WikiNavigation);
  },

  reset(): void {
    visited = [];
  },

  list: (): readonly WikiPageRecord[] => visited,
};

signedOut.listen(WikiNavigationStack.reset);
