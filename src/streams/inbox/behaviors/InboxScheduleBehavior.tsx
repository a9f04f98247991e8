import { useState } from "react";
import { InboxService } from "../../../dispatch/inbox/InboxService";
import { BookingScheduler } from "../../../ui/embedded";
import { inboxBatch, inboxRule } from "../InboxStep";
import type { InboxBehaviorProps } from "./InboxBehaviorHost";

/** Books an appointment for the entry. */
export default function InboxScheduleBehavior({ info, complete }: InboxBehaviorProps) {
  const { step, behavior } = info;
  const [opts] = useState(() => ({
    dispatch: InboxService.processOpts(step, behavior ?? {}) as Record<string, unknown>,
    rule: { batchId: inboxBatch(info.entry), ...inboxRule(info) },
  }));
  return (
    <BookingScheduler
      open
      variant="popup"
      opts={opts}
      onClose={() => complete(true)}
      onCancel={() => complete(false)}
    />
  );
}
