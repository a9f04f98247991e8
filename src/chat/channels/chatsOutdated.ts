import { membershipChanged } from "../../core/server/sessionEvents";
import { AppEvent } from "../../core/support/AppEvent";
import { EventBus } from "../../core/support/EventBus";

/** What is known of the chats may be old: whoever keeps a part of it reads it again. */
export const chatsOutdated = new AppEvent("chatsOutdated");

/** After a wake-up the network takes a moment. */
const wakeDelay = 2000;

EventBus.subscribe(() => chatsOutdated.send(), EventBus.SystemConnected);
EventBus.subscribe(() => setTimeout(() => chatsOutdated.send(), wakeDelay), EventBus.SystemWoke);
membershipChanged.listen(() => chatsOutdated.send());
document.addEventListener("visibilitychange", () => {
  if (!document.hidden) chatsOutdated.send();
});
