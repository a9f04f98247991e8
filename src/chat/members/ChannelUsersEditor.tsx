import { useState } from "react";
import { say } from "../../locales/say";
import UserSearch from "../../people/search/UserSearch";
import { notices } from "../../ui/notices/notices";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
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
      onAdd={() => onDirty?.(true)}
      onRemove={() => onDirty?.(true)}
      onSave={save}
      onBack={back}
      onEdit={onEdit}
    />
  );
}

/** One after the other, so that the server never works on two changes of one chat. Rejects when one wasn't made. */
async function changeMembers(
  channelId: string,
  additions: readonly string[],
  removals: readonly string[],
): Promise<void> {
  const changes = [
    ...[...removals].reverse().map((userId) => ({ userId, isMember: false })),
    ...[...additions].reverse().map((userId) => ({ userId, isMember: true })),
  ];
  const failures: unknown[] = [];
  for (const { userId, isMember } of changes) {
    await channelMembers
      .change({ ids: [userId, channelId], from: !isMember, to: isMember })
      .catch((failure) => failures.push(failure));
  }
  if (failures.length > 0) throw failures[0];
}
