/*
 * Builds the lines of a chat list: one function turns a contact into a line, the other brings in
 * newer messages, drops the person's own channel and archived contacts, and sorts the rest. Both
 * make new objects and arrays and leave their input as it was.
 */
import { ChannelId } from "../../core/support/ChannelId";
import { currentContext } from "../../core/support/currentContext";
import { archivedContacts } from "./archivedContacts";
import type { ChannelDisplay } from "./ChannelDisplay";
import { ChannelKind } from "./ChannelKind";
import type { ChannelSetting } from "./ChannelSettingsService";

type News = ReadonlyMap<string, { message: string; lastWrite: string }>;

export function contactToDisplay(contact: ChannelSetting): ChannelDisplay {
  // The contact must have a channel id. From it and the signed-in person's id, the id of the other
  // person is worked out.
  const channelId = contact.channelId!;
  return {
    ref: contact,
    channelId,
    kind: contact.kind ?? ChannelKind.Direct,
    userId: ChannelId.xorUid(currentContext.userId, channelId),
    message: contact.lastMessage,
    lastWrite: contact.lastWrite,
  };
}

/** The latest written first. Chats without a message come last, each as it was listed. */
export function combineChannels(lines: readonly ChannelDisplay[], news: News): ChannelDisplay[] {
  // Whole seconds, so 11:00:00.900 and 11:00:00 are equal and keep their listed order, as the sort
  // is stable. Two lines without a message are both minus infinity, whose difference would be NaN,
  // hence the check for equality before subtracting.
  const seconds = ({ lastWrite }: ChannelDisplay) =>
    lastWrite ? Math.floor(Date.parse(lastWrite) / 1000) : Number.NEGATIVE_INFINITY;
  return lines
    .filter(({ kind, userId }) => kind !== ChannelKind.Self && !archivedContacts.has(userId))
    .map((line) => {
      // News wins only if it is strictly later. It has to be merged before the sorting, which
      // would otherwise use the old time.
      const latest = news.get(line.channelId);
      return latest && Date.parse(latest.lastWrite) > Date.parse(line.lastWrite ?? "0")
        ? { ...line, ...latest }
        : line;
    })
    .map((line) => ({ line, written: seconds(line) }))
    .sort((a, b) => (a.written === b.written ? 0 : b.written - a.written))
    .map(({ line }) => line);
}
