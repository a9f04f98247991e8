import { useNavigate } from "react-router";
import { AppContext } from "../../core/server/AppContext";
import { PendingAction } from "../../core/server/PendingAction";
import { EventBus } from "../../core/support/EventBus";
import { Log } from "../../core/support/Log";
import { useBusEvent } from "../../core/support/useBusEvent";

/**
 * Goes where other parts of the client, and tapped notifications, ask to go. It is there from the first moment,
 * as the tap that started the client comes before any screen.
 */
export default function NavigationRequests() {
  const navigate = useNavigate();

  useBusEvent(EventBus.SystemNavigate, (_event, path) => navigate(path));
  useBusEvent(EventBus.NotificationClick, (_event, _none, { channelId, channelKind = "", orgId }) => {
    if (!channelId) return;
    const path = PendingAction.pathFromAction(channelId, channelKind, orgId, true);
    const state = AppContext.userState;
    if (state === "complete") {
      Log.info(`Switching to ${path} ${state}`);
      navigate(path);
    } else {
      Log.info(`Saving deferred org ${path} ${state}`);
      PendingAction.setOrg(path);
    }
  });

  return null;
}
