import { useEffect, useState } from "react";
import { EventBus } from "../../core/support/EventBus";

type Page = { id?: string; context?: string };

/** The org's page that a screen was opened with, until that page leads on to another one. */
export function useFollowedPage(id?: string): Page {
  const [followed, setFollowed] = useState<{ from?: string; page: Page }>();
  useEffect(() => {
    const listener = EventBus.subscribe(
      (_event, pageId, { context }) => setFollowed({ from: id, page: { id: pageId, context } }),
      EventBus.PageNavigate,
    );
    return () => EventBus.unsubscribe(listener);
  }, [id]);
  return followed && followed.from === id ? followed.page : { id };
}
