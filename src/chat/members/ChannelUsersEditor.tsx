import { useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { say } from "../../locales/say";
import UserSearch from "../../people/search/UserSearch";
import { notices } from "../../ui/notices/notices";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
import { channelRecords } from "../channels/channelRecords";
import ChannelUsers from "./ChannelUsers";
import { channelMembers } from "./channelMembers";
import { mayEditMembers } from "./mayEditMembers";

type ChannelUsersEditorProps = {
  channel: ChannelDisplay;
  /** Offers a way back. */
  back?: () => void;
  /** Whether something is not saved yet. */
  onDirty?: (isDirty: boolean) => void;
  /** Offers to change the chat's name. */
  onEdit?: () => void;
};

/** Adds people to a chat and takes them out, where its members may do so. */
export default function ChannelUsersEditor(props: ChannelUsersEditorProps) {
  const { channel, back, onDirty, onEdit } = props;
  const [isAdmin, setAdmin] = useState(false);
  const [hash, setHash] = useState(0);
  if (!mayEditMembers(channel) && !isAdmin) {
    return <ChannelUsers channel={channel} back={back} asAdmin={() => setAdmin(true)} onEdit={onEdit} />;
  }
  const query = `given channel[${channel.channelId}]`;
  const save = async (additions: string[], removals: string[]) => {
    try {
      await changeMembers(channel.channelId, additions, removals);
      onDirty?.(false);
      return true;
    } catch (failure) {
      notices.fail(failure, { id: "chat.members-failed", defaultMessage: "Not all changes could be saved" });
      return false;
    } finally {
      setHash((count) => count + 1);
    }
  };
  return (
    <UserSearch
      start={{ query, label: say("chat.channel", "Channel"), isBeforeSearch: true }}
      resolution={query}
      hash={hash}
      autoFocus
      onAdd={() => onDirty?.(true)}
      onRemove={() => onDirty?.(true)}
      onSave={save}
      onBack={back}
      onEdit={onEdit}
    />
  );
}

/** Rejects when a change wasn't made. */
async function changeMembers(
  channelId: string,
  additions: readonly string[],
  removals: readonly string[],
): Promise<void> {
  const change = (isMember: boolean) => (userId: string) =>
    channelMembers.change({ ids: [userId, channelId], from: !isMember, to: isMember });
  const isSelf = (userId: string) => userId === AppContext.userId;
  const others = removals.filter((userId) => !isSelf(userId));
  const changes = await Promise.allSettled([
    ...others.toReversed().map(change(false)),
    ...additions.toReversed().map(change(true)),
    // Whoever has left can't change anything more.
    ...removals.filter(isSelf).map(change(false)),
  ]);
  const failed = changes.find(({ status }) => status === "rejected");
  if (failed?.status === "rejected") throw failed.reason;
  // The server says what is left of it to whoever looks.
  if (removals.some(isSelf)) channelRecords.changeEverywhere([channelId], { isListed: undefined });
}
