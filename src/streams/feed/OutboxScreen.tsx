import { Alert } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { EventBus } from "../../core/support/EventBus";
import { LayoutMetrics } from "../../core/support/LayoutMetrics";
import { useBusEvent } from "../../core/support/useBusEvent";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import ScreenTitle from "../../ui/components/ScreenTitle";
import DispatchFeed from "./DispatchFeed";

/** What the person wrote, and whether all of it has arrived. */
export default function OutboxScreen() {
  return (
    <>
      <div className="outbox-head">
        <ScreenTitle id="menu.sent" label="Sent" />
        <SendingState />
      </div>
      <DispatchFeed query="current author" margin={LayoutMetrics.header + 100} maxWidth={500} />
    </>
  );
}

function SendingState() {
  const [{ queue, completed }, setStats] = useState(DispatchBatchSaver.getStats);
  useBusEvent(EventBus.MsgDispatch, () => setStats(DispatchBatchSaver.getStats()));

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
