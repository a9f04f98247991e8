/*
 * Turns each change of membership into one notice, and for an org that was left also navigates
 * away. Importing the module is enough to start it, as the listener is registered at the bottom.
 */
import { type MembershipChange, membershipChanged } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { notices } from "../../ui/notices/notices";

function tell({ ended, joined }: MembershipChange): void {
  // If a change names both an ended and a joined org, only the ended one is told.
  if (ended) {
    // The address on the screen is one of the org that they have left.
    EventBus.send(EventBus.SystemNavigate, "/");
    notices.show({
      id: "membership.ended",
      defaultMessage: "You no longer belong to {org}.",
      values: { org: ended },
    });
  } else if (joined) {
    notices.show({
      id: "membership.joined",
      defaultMessage: "You now belong to {org}, too.",
      values: { org: joined },
    });
  } else {
    notices.show({
      id: "membership.moved",
      defaultMessage: "Your groups have changed, and with them what is open to you.",
    });
  }
}

membershipChanged.listen(tell);
