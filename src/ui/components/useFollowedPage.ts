import { useState } from "react";
import { EventBus } from "../../core/support/EventBus";
import { useBusEvent } from "../../core/support/useBusEvent";

type Page = { id?: string; context?: string };

/** The org's page that a screen was opened with, until that page leads on to another one. */
export function useFollowedPage(id?: string): Page {
  const [followed, setFollowed] = useState<{ from?: string; page: Page }>();
  useBusEvent(EventBus.PageNavigate, (_event, pageId, { context }) =>
    setFollowed({ from: id, page: { id: pageId, context } }),
  );
  return followed && followed.from === id ? followed.page : { id };
}
