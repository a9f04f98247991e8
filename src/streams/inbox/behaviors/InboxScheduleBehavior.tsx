import { useState } from "react";
import { InboxService } from "../../../dispatch/inbox/InboxService";
import { BookingScheduler } from "../../../ui/embedded";
import { inboxBatch, inboxRule } from "../InboxStep";
import type { InboxBehaviorProps } from "./InboxBehaviorHost";

/** Books an appointment with the person for whom the entry is worked on. */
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
      userId={info.entry.sinkId ?? undefined}
      onClose={() => complete(true)}
      onCancel={() => complete(false)}
    />
  );
}
