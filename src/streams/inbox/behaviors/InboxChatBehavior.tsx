import { useEffect } from "react";
import { AppContext } from "../../../core/server/AppContext";
import { ChannelId } from "../../../core/support/ChannelId";
import { EventBus } from "../../../core/support/EventBus";
import { Log } from "../../../core/support/Log";
import { openManagedChannel } from "../../../people/profile/openManagedChannel";
import type { InboxBehaviorProps } from "./InboxBehaviorHost";

/** Leads to the chat with the person whom the entry is about. */
export function InboxChatBehavior({ info }: InboxBehaviorProps) {
  const { sourceId } = info.entry;
  useEffect(() => {
    if (!sourceId) return;
    const channel = ChannelId.xorUid(AppContext.userId, sourceId);
    EventBus.send(EventBus.SystemNavigate, `/${AppContext.orgId}/chat/${channel}`);
  }, [sourceId]);
  return null;
}

/** Leads to the channel that a template provides for that person. */
export function InboxManagedChatBehavior({ info }: InboxBehaviorProps) {
  const { entry, behavior } = info;
  const template = behavior?.fields;
  useEffect(() => {
    if (template && entry.sourceId) openManagedChannel(template, entry.sourceId).catch(Log.error);
  }, [template, entry.sourceId]);
  return null;
}
