import { useSearchParams } from "react-router";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";

type Page = { id?: string; context?: string };

/** The org's page that a screen was opened with, or the one that it has led on to: "Back" leads back from there. */
export function useFollowedPage(id?: string): Page {
  const [address, setAddress] = useSearchParams();
  useBusEvent(EventBus.PageNavigate, (_event, followed, { context }) =>
    setAddress({ followed, ...(context && { context }) }),
  );
  const followed = address.get("followed");
  return followed ? { id: followed, context: address.get("context") ?? undefined } : { id };
}
