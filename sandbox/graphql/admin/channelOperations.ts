/** The four kinds of channels, who is in them, and what is written there. */
import { handlersOf } from "../../queries/people";
import { selectRecords } from "../../queries/recordQueries";
import { Refusal } from "../../Refusal";
import type { Channel } from "../../records";
import type { Caller } from "../Caller";
import { messagePage, newChannel } from "../chatOperations";
import { givenOnly, type Operations } from "../endpoint";
import { find } from "./recordOperations";

type OfChannel = { userId: string; channelId: string };

const kinds = ["group", "org", "ad-hoc"];

function channelsOf({ org, platform }: Caller): Channel[] {
  return [...platform.channels.values()].filter(({ orgId, kind }) => orgId === org.id && kind !== "self");
}

function channelOf({ org, platform }: Caller, id: string): Channel {
  const channel = platform.channels.get(id);
  if (channel?.orgId !== org.id) throw new Refusal("This organisation has no such channel");
  return channel;
}

/** An admin's own chats that no org has, with one person or with the robot, are theirs to moderate as well. */
function moderatedChannels(caller: Caller): Channel[] {
  const own = [...caller.platform.channels.values()].filter(
    ({ kind, members }) => (kind === "direct" || kind === "self") && members.has(caller.person.id),
  );
  return [...channelsOf(caller), ...own];
}

export const channelOperations: Operations = {
  channels: ({ query }: { query?: string }, caller) => selectRecords(query, channelsOf(caller)),

  createChannel({ kind, status }: { kind?: Channel["kind"]; status?: string }, { org, person, platform }) {
    if (!kind || !kinds.includes(kind)) throw new Refusal(`"${kind}" is no kind of channel`);
    const channel = newChannel({ orgId: org.id, kind, name: "New channel", ownerId: person.id });
    platform.channels.set(channel.id, { ...channel, ...givenOnly({ status }) });
    return channel.id;
  },

  updateChannel({ org: _, id, ...changes }: Partial<Channel> & { org: string; id: string }, caller) {
    const channel = channelOf(caller, id);
    const { kind = channel.kind } = changes;
    if (kind !== channel.kind && !kinds.includes(kind)) throw new Refusal(`"${kind}" is no kind of channel`);
    Object.assign(channel, givenOnly(changes), { updatedAt: new Date().toISOString() });
    return true;
  },

  deleteChannel({ id }: { id: string }, caller) {
    const { org, platform } = caller;
    org.links = org.links.filter(({ entityId }) => entityId !== id);
    return platform.channels.delete(channelOf(caller, id).id);
  },

  channelUsers({ channelId }: { channelId: string }, caller) {
    const channel = channelOf(caller, channelId);
    const entries = [...channel.members].map(([userId, lastRead]) => ({
      userId,
      userName: caller.platform.people.get(userId)?.name,
      channelId,
      status: "active",
      lastRead,
      createdAt: channel.createdAt,
      updatedAt: channel.updatedAt,
      addedBy: channel.ownerId,
    }));
    return { entries, pageInfo: { count: entries.length, hasNextPage: false }, elapsedTime: 0 };
  },

  /** Whoever handles a managed channel answers in all that members opened from it, also before. */
  addManagedChannelUser({ userId, channelId }: OfChannel, caller) {
    const template = find(caller.org, "managedChannels", channelId);
    const { id } = caller.memberOf(userId).person;
    template.handlers = [...new Set([...handlersOf(template), id])];
    for (const { templateId, members } of channelsOf(caller)) {
      if (templateId === channelId && !members.has(id)) members.set(id, new Date().toISOString());
    }
    return { id: channelId, result: true };
  },

  removeManagedChannelUser({ userId, channelId }: OfChannel, caller) {
    const template = find(caller.org, "managedChannels", channelId);
    template.handlers = handlersOf(template).filter((id) => id !== userId);
    for (const { templateId, ownerId, members } of channelsOf(caller)) {
      if (templateId === channelId && ownerId !== userId) members.delete(userId);
    }
    return { id: channelId, result: true };
  },

  packets({ channel: id, first, after }: { channel: string; first?: number; after?: string }, caller) {
    const channel = moderatedChannels(caller).find((moderated) => moderated.id === id);
    if (!channel) throw new Refusal("This organisation has no such channel");
    return messagePage(channel, first, after);
  },

  deletePacket({ id }: { id: string }, caller) {
    for (const { messages } of moderatedChannels(caller)) {
      const index = messages.findIndex((message) => message.id === id);
      if (index < 0) continue;
      messages.splice(index, 1);
      return { id, result: true };
    }
    return { id, result: false, error: "This message is gone" };
  },
};
