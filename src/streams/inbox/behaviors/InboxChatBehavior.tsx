import { useEffect } from "react";
import { AppContext } from "../../../core/server/AppContext";
import { EventBus } from "../../../core/support/events/EventBus";
import { Log } from "../../../core/support/Log";
import { ChannelId } from "../../../core/support/records/ChannelId";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { openManagedChannel } from "../../../people/profile/openManagedChannel";
import { notices } from "../../../ui/notices/notices";
import type { InboxBehaviorProps } from "./InboxBehaviorHost";

/** Leads to the chat with the person whom the entry is about. */
export function InboxChatBehavior({ info, complete }: InboxBehaviorProps) {
  const { sourceId } = info.entry;
  const end = useStableCallback(complete);
  useEffect(() => {
    if (sourceId) {
      const channel = ChannelId.xorUid(AppContext.userId, sourceId);
      EventBus.send(EventBus.SystemNavigate, `/${AppContext.orgId}/chat/${channel}`);
    }
    end(false);
  }, [sourceId, end]);
  return null;
}

/** Leads to the channel that a template provides for that person. */
export function InboxManagedChatBehavior({ info, complete }: InboxBehaviorProps) {
  const { entry, behavior } = info;
  const template = behavior?.fields;
  const end = useStableCallback(complete);
  useEffect(() => {
    openManagedChannel(template ?? "", entry.sourceId ?? "")
      .catch((failure) => {
        Log.error(failure);
        notices.show({ id: "chat.connect-failed", defaultMessage: "The chat could not be opened" });
      })
      .finally(() => end(false));
  }, [template, entry.sourceId, end]);
  return null;
}
