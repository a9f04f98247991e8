import { useEffect } from "react";
import { useNavigate } from "react-router";
import { channelPath } from "../../chat/channels/channelPath";
import { SessionService } from "../../core/server/SessionService";
import { personForgotten } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { Log } from "../../core/support/Log";
import { signInPath } from "../login/signInPath";

/**
 * Goes where other parts of the client, and tapped notifications, ask to go. It is there from the first moment,
 * as the tap that started the client comes before any screen.
 */
export default function NavigationRequests() {
  const navigate = useNavigate();

  useBusEvent(EventBus.SystemNavigate, (_event, path) => navigate(path));
  useBusEvent(EventBus.NotificationClick, (_event, _none, { channelId, channelKind, orgId }) => {
    if (!channelId) return;
    const path = channelPath(channelId, channelKind, orgId);
    Log.info(`Switching to ${path}`);
    // A sign-in that is under way leads on to it.
    if (SessionService.Instance.isLoaded) navigate(path);
    else navigate(signInPath(path), { replace: true });
  });
  // The next person doesn't land on the last one's page.
  useEffect(() => personForgotten.listen(() => navigate("/login", { replace: true })), [navigate]);

  return null;
}
