import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { ChannelKind } from "../channels/ChannelKind";
import { useChannelList } from "../channels/ChannelListService";
import type { Channel } from "../channels/ChannelService";
import ChannelEditForm from "./ChannelEditForm";
import ChannelUsersEditor from "./ChannelUsersEditor";
import GroupChannelList from "./GroupChannelList";
import PeopleDialog from "./PeopleDialog";

export type GroupChatsDialogProps = {
  open: boolean;
  close: () => void;
  /** Opens at this channel. */
  start?: string;
};

export type GroupChat = Partial<Channel>;
type View = { mode: "list" | "create" } | { mode: "edit" | "users"; channel: GroupChat };

const list: View = { mode: "list" };

/** The org's group chats: who is in them, and new ones. */
export default function GroupChatsDialog({ open, close, start }: GroupChatsDialogProps) {
  const lines = useChannelList();
  const started = start ? lines.find(({ channelId }) => channelId === start) : undefined;
  const [chosen, setView] = useState<View>();
  const [isDirty, setDirty] = useState(false);
  const view = chosen ?? (started ? { mode: "users", channel: started.ref as GroupChat } : list);
  const channel = "channel" in view ? view.channel : undefined;

  const leave = () => {
    setView(undefined);
    setDirty(false);
    close();
  };
  const showUsers = (next: GroupChat) => setView({ mode: "users", channel: next });
  const edit = () => channel && setView({ mode: "edit", channel });
  return (
    <PeopleDialog
      open={open}
      close={leave}
      confirm={isDirty}
      title={channel?.name ?? <FormattedMessage id="manage.groupChats" defaultMessage="Group chats" />}
    >
      {view.mode === "list" && (
        <>
          <div className="members-buttons">
            <Button variant="outlined" onClick={() => setView({ mode: "create" })}>
              <FormattedMessage id="create-channel-localize" defaultMessage="Create group chat" />
            </Button>
          </div>
          <GroupChannelList select={showUsers} />
        </>
      )}
      {view.mode === "create" && (
        <ChannelEditForm
          channel={{}}
          cancel={() => setView(list)}
          saved={(id, name) => showUsers({ id, name, status: "active", kind: ChannelKind.Adhoc })}
        />
      )}
      {view.mode === "edit" && (
        <ChannelEditForm
          channel={view.channel}
          cancel={() => showUsers(view.channel)}
          saved={() => setView(list)}
        />
      )}
      {view.mode === "users" && (
        <ChannelUsersEditor
          key={view.channel.id}
          channel={view.channel}
          back={start ? undefined : () => setView(list)}
          onDirty={setDirty}
          onEdit={edit}
        />
      )}
    </PeopleDialog>
  );
}
