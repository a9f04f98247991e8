/** Channels, contacts, messages and what is unread. */
import { randomUUID } from "node:crypto";
import { idOf, xorIds } from "../ids";
import { pageOf } from "../queries/pages";
import { handlersOf } from "../queries/people";
import { checkLink, Refusal } from "../Refusal";
import type { Channel, Message, Org, OrgRecord, Person } from "../records";
import { granted } from "../rights";
import { escapeText } from "../seed/channels";
import { traits } from "../traits";
import type { Caller } from "./Caller";
import type { Operations } from "./endpoint";

/**
 * Counts from the newest message back and stops at the first one already read, so it needs
 * messages in order of time. With messages at 10:00, 10:05 and 10:10 and a last read of 10:05,
 * only the last is counted.
 */
function unreadCount({ members, messages }: Channel, personId: string): number {
  // Times are ISO strings, which sort as text in order of time. The empty string sorts before them
  // all, so without a last read everything is new.
  const lastRead = members.get(personId) ?? "";
  let count = 0;
  for (let index = messages.length - 1; index >= 0 && messages[index]!.createdAt > lastRead; index -= 1) {
    // One's own messages do not count as unread unless the "counts" trait is on.
    if (messages[index]!.userId !== personId || traits.has("counts")) count += 1;
  }
  return count;
}

function channelRecord(channel: Channel, person: Person) {
  const last = channel.messages.at(-1);
  return {
    ...channel,
    setting: "",
    linkedChannelId: null,
    lastMessage: last?.body ?? null,
    lastWrite: last?.createdAt ?? null,
    lastRead: channel.members.get(person.id) ?? null,
  };
}

function channelsIn({ platform, person }: Caller, org: Org): Channel[] {
  return [...platform.channels.values()].filter(
    (channel) => channel.orgId === org.id && channel.status === "active" && channel.members.has(person.id),
  );
}

/**
 * A permission other than "everyone" and "self" lets nobody edit through this test; admins are let
 * in separately by editableChannel.
 */
const isEditable = ({ editPermission, ownerId }: Channel, { id }: Person) =>
  editPermission === "everyone" || (editPermission === "self" && ownerId === id);

/** Whoever may edit a closed chat can open it again. */
function closedChatsIn({ platform, person }: Caller, org: Org): Channel[] {
  return [...platform.channels.values()].filter(
    (channel) =>
      channel.orgId === org.id &&
      (channel.kind === "ad-hoc" || channel.kind === "org") &&
      channel.status === "retired" &&
      channel.members.has(person.id) &&
      isEditable(channel, person),
  );
}

/** A direct channel belongs to an organisation as long as its two people meet there. */
function directChannelsIn({ platform, person }: Caller, org: Org): Channel[] {
  // The id of a direct channel is the xor of its two people's ids, so a xor with one's own id
  // gives back the other's. In small numbers: 5 xor 3 is 6, and 6 xor 5 is 3 again.
  return [...platform.channels.values()].filter(
    ({ kind, id, members }) =>
      kind === "direct" && members.has(person.id) && org.members.has(xorIds(person.id, id)),
  );
}

function ownChannel(caller: Caller, id: string): Channel {
  const channel = caller.platform.channelFor(id, caller.person);
  if (!channel) throw new Refusal("You are not in this channel");
  return channel;
}

/**
 * Admins pass for any channel of their organisation without being in it. Everybody else, and an
 * admin whose channel lies elsewhere, must be in the channel and have the right to edit it.
 */
function editableChannel(caller: Caller, id: string): Channel {
  const known = caller.platform.channels.get(id);
  if (known && known.orgId === caller.org.id && caller.isAdmin) return known;
  const channel = ownChannel(caller, id);
  if (!isEditable(channel, caller.person)) throw new Refusal("You may not change this channel");
  return channel;
}

export function messagePage(channel: Channel, first: number | undefined, after: string | undefined) {
  // Reverses a copy, because reverse works in place and would turn round the stored messages that
  // unreadCount reads in order.
  const rows = [...channel.messages].reverse();
  // The id is added to the time so that two messages of the same millisecond still have different
  // places, and a page can continue between them.
  const place = ({ createdAt, id }: Message) => `${createdAt} ${id}`;
  // A first of 0 counts as not given and becomes 20.
  return pageOf({ rows, place, isDescending: true }, first || 20, after);
}

/**
 * Only builds the channel: the caller must put it into platform.channels. The details are spread
 * last and replace the defaults, even where a field is given as undefined. Each call makes its own
 * members map and message list, so channels never share them by default.
 */
export function newChannel(details: Partial<Channel> & Pick<Channel, "kind" | "name" | "orgId">): Channel {
  const now = new Date().toISOString();
  return {
    id: randomUUID(),
    status: "active",
    icon: "",
    color: "",
    handle: "",
    ownerId: null,
    editPermission: "everyone",
    writePermission: "everyone",
    managedStatus: null,
    managedLatest: null,
    templateId: null,
    createdAt: now,
    updatedAt: now,
    members: new Map(),
    messages: [],
    ...details,
  };
}

/** What the platform says first in a channel that was opened from a template. It waits for nobody to read it. */
function welcomeIn({ name, welcome }: OrgRecord, createdAt: string): Message[] {
  if (!welcome) return [];
  // Escaped once and used for both the body and the payload, so the two carry the same text.
  const body = escapeText(String(welcome));
  const robot = idOf("robot");
  return [
    {
      id: randomUUID(),
      userId: robot,
      userName: name,
      body,
      payload: JSON.stringify({ text: body, data_schema: "text.json" }),
      payloadSchema: "text.json",
      createdAt,
      attachmentId: null,
      sourceId: robot,
      sourceKind: "lumaro.system",
      contentType: null,
    },
  ];
}

export function openManaged({ org, platform }: Caller, templateId: string, owner: Person) {
  // A template that is not active is refused even if the owner opened its channel earlier, since
  // this comes before the search for a known one.
  const template = org.records.managedChannels.find(
    ({ id, status }) => id === templateId && status === "active",
  );
  if (!template) throw new Refusal("This organisation has no such channel");
  // One owner has one channel for each template. Opening it again returns the same id with
  // records: 0, and adds neither a member nor a welcome.
  const known = [...platform.channels.values()].find(
    (channel) => channel.templateId === templateId && channel.ownerId === owner.id,
  );
  if (known) return { id: known.id, result: true, records: 0 };
  // One time serves both the welcome and everybody's last read. unreadCount looks for messages
  // strictly later than that, so the welcome counts as read. The members form a Map, so an owner
  // who also handles the channel appears once.
  const now = new Date().toISOString();
  const channel = newChannel({
    orgId: org.id,
    kind: "managed",
    name: template.name,
    icon: template.icon ?? "",
    ownerId: owner.id,
    templateId,
    managedStatus: "pending",
    members: new Map([owner.id, ...handlersOf(template)].map((id) => [id, now])),
    messages: welcomeIn(template, now),
  });
  platform.channels.set(channel.id, channel);
  return { id: channel.id, result: true, records: 1 };
}

/**
 * Gives a complete list the shape of a page. The count is that of the entries passed in, so a list
 * cut beforehand reports its shortened length.
 */
function pageOfAll<Row>(entries: Row[]) {
  const pageInfo = {
    count: entries.length,
    hasNextPage: false,
    hasPriorPage: false,
    endCursor: "",
    startCursor: "",
  };
  return { entries, pageInfo, elapsedTime: 0, total: entries.length };
}

export const chatOperations: Operations = {
  // Active channels come first, followed by the closed chats that this person could open again.
  channels: (_: unknown, caller) =>
    pageOfAll(
      [...channelsIn(caller, caller.org), ...closedChatsIn(caller, caller.org)].map((channel) =>
        channelRecord(channel, caller.person),
      ),
    ),

  getChannel: ({ id }: { id: string }, caller) => channelRecord(ownChannel(caller, id), caller.person),

  channelSettings(_: unknown, { org, person, platform }) {
    // Contacts lead here, not channels: a contact whose channel does not exist yet is still
    // listed, with its times and last message undefined.
    return [...(org.contacts.get(person.id) ?? [])].map((peerId) => {
      const channelId = xorIds(person.id, peerId);
      const channel = platform.channels.get(channelId);
      return {
        channelId,
        kind: "direct",
        settings: "",
        membership: "active",
        createdAt: channel?.createdAt,
        updatedAt: channel?.updatedAt,
        lastWrite: channel?.messages.at(-1)?.createdAt,
        lastMessage: channel?.messages.at(-1)?.body,
      };
    });
  },

  modifyChannelSettings({ add, remove }: { add: string[]; remove: string[] }, caller) {
    const { org, person } = caller;
    // Works on a copy, so a refusal while adding leaves the stored contacts untouched. Without
    // stored contacts it starts empty.
    const contacts = new Set(org.contacts.get(person.id));
    // Removals go first, so an id in both lists ends up as a contact.
    for (const id of remove) contacts.delete(id);
    for (const id of add) if (id !== person.id) contacts.add(caller.memberOf(id).person.id);
    org.contacts.set(person.id, contacts);
    // Counts the ids that were sent, not the contacts that really changed.
    return { result: true, records: add.length + remove.length };
  },

  channelStatus({ channel: id }: { channel: string }, caller) {
    const channel = ownChannel(caller, id);
    const { person } = caller;
    const lastRead = channel.members.get(person.id);
    return { userId: person.id, name: channel.name, lastRead, channelId: id, kind: channel.kind };
  },

  channelUsers({ channel: id }: { channel: string }, caller) {
    const channel = ownChannel(caller, id);
    const entries = [...channel.members].map(([userId, lastRead]) => ({
      userId,
      userName: caller.platform.people.get(userId)?.name,
      channelId: id,
      status: "active",
      lastRead,
      createdAt: channel.createdAt,
      updatedAt: channel.updatedAt,
    }));
    return pageOfAll(entries);
  },

  channelsUnreadOrg({ first }: { first?: number }, caller) {
    const { org, person } = caller;
    // Counting and filtering come before the cut, so read channels do not use up places in the
    // list. A first of 0 means 500.
    const entries = [...channelsIn(caller, org), ...directChannelsIn(caller, org)]
      .map((channel) => ({
        id: channel.id,
        kind: channel.kind,
        lastRead: channel.members.get(person.id),
        count: unreadCount(channel, person.id),
      }))
      .filter(({ count }) => count > 0);
    return pageOfAll(entries.slice(0, first || 500));
  },

  channelsUnreadAll({ first }: { first?: number }, caller) {
    const { person, platform } = caller;
    // Two people can meet in several organisations, and their direct channel would then turn up in
    // each. It is reported under the first one only. seen.add returns the set, which is truthy, so
    // the filter below tests and remembers in one step.
    const seen = new Set<string>();
    const entries = platform.orgsOf(person.id).flatMap((org) =>
      [...channelsIn(caller, org), ...directChannelsIn(caller, org)]
        .filter(({ id }) => !seen.has(id) && seen.add(id))
        .map((channel) => ({
          id: channel.id,
          kind: channel.kind,
          count: unreadCount(channel, person.id),
          orgId: org.id,
          orgName: org.displayName,
          orgStatus: "active",
          notificationStatus: "active",
          channelName: channel.name,
        }))
        .filter(({ count }) => count > 0),
    );
    return pageOfAll(entries.slice(0, first || 500));
  },

  updateChannelLastRead({ id }: { id: string }, caller) {
    // Moves the last read to the present, so messages up to now no longer count as unread.
    ownChannel(caller, id).members.set(caller.person.id, new Date().toISOString());
    return true;
  },

  packets({ channel, first, after }: { channel: string; first?: number; after?: string }, caller) {
    return messagePage(ownChannel(caller, channel), first, after);
  },

  // Searches all channels, but only for the caller's own messages. A message by somebody else gets
  // the same answer as one that is gone.
  removePacket({ id }: { id: string }, { platform, person }) {
    for (const channel of platform.channels.values()) {
      const index = channel.messages.findIndex(
        (message) => message.id === id && message.userId === person.id,
      );
      if (index < 0) continue;
      channel.messages.splice(index, 1);
      return { id, result: true };
    }
    return { id, result: false, error: "This message is not yours, or it is gone" };
  },

  createDirectPair({ pairUser }: { pairUser: string }, caller) {
    const { org, person, platform } = caller;
    const peer = caller.memberOf(pairUser).person;
    // Checked before the ids are combined, since the xor of an id with itself does not name a
    // pair.
    if (peer.id === person.id) throw new Refusal("A direct channel needs two people");
    const channel = platform.channelFor(xorIds(person.id, peer.id), person)!;
    // Only the caller gains a contact; the other person's list stays as it is. The set is copied,
    // extended and stored again, which also covers a caller without contacts.
    org.contacts.set(person.id, new Set(org.contacts.get(person.id)).add(peer.id));
    return { id: channel.id, status: channel.status, name: peer.name, kind: "direct" };
  },

  createMeetingRoom: ({ name }: { name?: string }, { org, platform }) => ({
    id: platform.meetings.createRoom(org.id, name ?? ""),
    result: true,
  }),

  enterMeetingRoom: ({ id }: { id: string }, { org, person, platform }) => {
    const token = platform.meetings.createToken(org.id, id, person.id);
    // The token decides the status: without one the room is answered as closed.
    return { status: token ? "open" : "closed", token, roomId: id, roomSid: id, kind: "group" };
  },

  createAdhocChannel({ name }: { name: string }, { org, person, platform }) {
    const members = new Map([[person.id, new Date().toISOString()]]);
    // The maker is both owner and first member. newChannel's default editPermission of "everyone"
    // applies, so others in the chat can rename it or add people too.
    const channel = newChannel({ orgId: org.id, kind: "ad-hoc", name, ownerId: person.id, members });
    platform.channels.set(channel.id, channel);
    return { id: channel.id, result: true };
  },

  updateAdhocChannel(
    { channelId, name, status }: { channelId: string; name: string; status?: string },
    caller,
  ) {
    const channel = editableChannel(caller, channelId);
    // A status left out keeps the present one. With "retired" the chat leaves channelsIn and shows
    // up in closedChatsIn, from where it can be opened again.
    Object.assign(channel, { name, status: status ?? channel.status, updatedAt: new Date().toISOString() });
    return { id: channelId, result: true };
  },

  addUserToAdhocChannel({ channelId, userId }: { channelId: string; userId: string }, caller) {
    const { members } = editableChannel(caller, channelId);
    checkLink(members.has(userId));
    // Somebody already in the chat is not set again, as that would overwrite their last read. A
    // newcomer starts with the present time, so older messages are not unread for them.
    if (!members.has(userId)) members.set(caller.memberOf(userId).person.id, new Date().toISOString());
    return true;
  },

  removeUserFromAdhocChannel({ channelId, userId }: { channelId: string; userId: string }, caller) {
    // Leaving needs no right to edit, only being in the channel; removing somebody else does. The
    // answer is false if the person was not there.
    const isLeaving = userId === caller.person.id;
    const channel = isLeaving ? ownChannel(caller, channelId) : editableChannel(caller, channelId);
    return channel.members.delete(userId);
  },

  managedChannels: (_: unknown, { org, member }) =>
    granted(org, member, "managed", org.records.managedChannels)
      .filter(({ status }) => status === "active")
      .map((record) => ({ ...record, instanceId: null })),

  applyManagedChannel({ channelId }: { channelId: string }, caller) {
    const { org, member, person } = caller;
    // The groups are checked here because openManaged looks only at the template and its status.
    if (!granted(org, member, "managed", org.records.managedChannels).some(({ id }) => id === channelId)) {
      throw new Refusal("Your groups may not open this channel");
    }
    return openManaged(caller, channelId, person);
  },

  /** Whoever looks after such channels opens them for others. */
  initiateManagedChannel({ channelId, userId }: { channelId: string; userId: string }, caller) {
    // Admins skip the check on handlers, so for them it is openManaged that refuses an unknown
    // template.
    const template = caller.org.records.managedChannels.find(({ id }) => id === channelId);
    if (!caller.isAdmin && !handlersOf(template).includes(caller.person.id)) {
      throw new Refusal("Only its coaches may open this channel for others");
    }
    const open = openManaged(caller, channelId, caller.memberOf(userId).person);
    // An admin need not be one of those who answer there.
    const { members } = caller.platform.channels.get(open.id)!;
    // Whoever is in the channel already keeps their last read. This also runs when openManaged
    // returned a channel that existed before.
    if (!members.has(caller.person.id)) members.set(caller.person.id, new Date().toISOString());
    return open;
  },

  updateManagedChannelStatus({ channelId, status }: { channelId: string; status: string }, caller) {
    const channel = ownChannel(caller, channelId);
    if (channel.kind !== "managed") throw new Refusal("This is not a managed channel");
    // Changes managedStatus, which openManaged starts as "pending", and not the channel's own
    // status, so the channel stays listed.
    Object.assign(channel, { managedStatus: status, managedLatest: new Date().toISOString() });
    return { id: channelId, result: true };
  },

  searchManagedChannels({ query }: { query: string }, caller) {
    // An empty query is contained in every text and so lists all managed channels the caller is
    // in.
    const words = query.trim().toLowerCase();
    const { org, person, platform } = caller;
    return channelsIn(caller, org)
      .filter(({ kind, name, ownerId }) => {
        // The owner's name is part of the searched text: a channel "Coaching" owned by Anna Berg
        // is searched as "Coaching Anna Berg", so "berg" finds it.
        const owner = platform.people.get(ownerId ?? "")?.name ?? "";
        return kind === "managed" && `${name} ${owner}`.toLowerCase().includes(words);
      })
      .map((channel) => channelRecord(channel, person));
  },
};
