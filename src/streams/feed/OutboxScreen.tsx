import { Alert } from "@mui/material";
import { useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { deletionSender } from "../../dispatch/service/deletionSender";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import ScreenTitle from "../../ui/layout/ScreenTitle";
import DispatchFeed from "./DispatchFeed";

/** What the person wrote, and whether all of it has arrived. */
export default function OutboxScreen() {
  return (
    <div className="outbox" style={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header) }}>
      <div className="outbox-head">
        <ScreenTitle id="menu.sent" label="Sent" />
        <SendingState />
      </div>
      <DispatchFeed query="current author" withUnsent marginString="100%" maxWidth={500} />
    </div>
  );
}

const listenToDeletions = (listener: () => void) => deletionSender.listen(listener);

function SendingState() {
  useSyncExternalStore(LocalDispatches.listen, () => dispatchSender.items);
  useSyncExternalStore(listenToDeletions, () => deletionSender.items);
  const { queue, completed } = DispatchBatchSaver.getStats();
  const pending = queue - completed;
  if (pending === 0) {
    return (
      <Alert severity="success">
        <FormattedMessage id="outbox.sent-ok" defaultMessage="All messages sent" />
      </Alert>
    );
  }
  return (
    <Alert severity="error">
      <FormattedMessage
        id="outbox.sent-error"
        defaultMessage="You have {pending, plural, one {# message pending} other {# messages pending}}"
        values={{ pending }}
      />
    </Alert>
  );
}
