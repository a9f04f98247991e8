import { AppContext } from "../../core/server/AppContext";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import type { WikiPageRecord } from "./WikiPageRecord";

let visited: readonly WikiPageRecord[] = [];
let visitedOrg = "";

/** The way by which somebody came to the page they are reading, oldest first. Each org has pages of its own. */
export const WikiNavigationStack = {
  /** Coming back to a page forgets it and what was visited after it, so the way never crosses itself. */
  jump(page: WikiPageRecord): void {
    const way = WikiNavigationStack.list();
    const earlier = way.findIndex(({ id }) => id === page.id);
    visited = [...(earlier < 0 ? way : way.slice(0, earlier)), page];
    visitedOrg = AppContext.orgId;
    EventBus.send(EventBus.WikiNavigation);
  },

  reset(): void {
    visited = [];
  },

  list: (): readonly WikiPageRecord[] => (visitedOrg === AppContext.orgId ? visited : []),
};

signedOut.listen(WikiNavigationStack.reset);
