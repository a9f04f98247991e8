import { useEffect, useState } from "react";
import { EventBus } from "../../core/support/EventBus";
import { LayoutPage } from "../../ui/embedded";

type Page = { id?: string; context?: string };

/** Shows the page of its address, until that page leads on to another one. */
export default function LayoutPageScreen({ id }: { id?: string }) {
  const [date] = useState(() => new Date());
  const [followed, setFollowed] = useState<{ from?: string; page: Page }>();

  useEffect(() => {
    const listener = EventBus.subscribe(
      (_event, pageId, { context }) => setFollowed({ from: id, page: { id: pageId, context } }),
      EventBus.PageNavigate,
    );
    return () => EventBus.unsubscribe(listener);
  }, [id]);

  const page = followed && followed.from === id ? followed.page : { id };
  return <LayoutPage {...page} date={date} scroll />;
}
