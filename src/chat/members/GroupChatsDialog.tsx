import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { Platform } from "../../core/support/platform/Platform";
import { useStore } from "../../core/support/state/Store";
import { channelRecords } from "../channels/channelRecords";
import ChannelEditForm from "./ChannelEditForm";
import ChannelUsersEditor from "./ChannelUsersEditor";
import GroupChannelList from "./GroupChannelList";
import PeopleDialog from "./PeopleDialog";

type GroupChatsDialogProps = {
  open: boolean;
  close: () => void;
  /** Opens at this channel. */
  start?: string;
};

type View = { mode: "list" | "create" } | { mode: "edit" | "users"; channelId: string };

const list: View = { mode: "list" };

/** The org's group chats: who is in them, and new ones. */
export default function GroupChatsDialog({ open, close, start }: GroupChatsDialogProps) {
  const records = useStore(channelRecords);
  const [chosen, setChosen] = useState<View>();
  const [isDirty, setDirty] = useState(false);
  const view = chosen ?? (start && records.has(start) ? { mode: "users", channelId: start } : list);
  const channel = "channelId" in view ? records.get(view.channelId) : undefined;

  const setView = (next?: View) => {
    setChosen(next);
    setDirty(false);
  };
  const leave = () => {
    setView(undefined);
    close();
  };
  const showUsers = (channelId: string) => setView({ mode: "users", channelId });
  return (
    <PeopleDialog
      open={open}
      close={leave}
      confirm={isDirty}
      title={
        Platform.isWeb ? (
          <FormattedMessage id="manage.channels" defaultMessage="Channels" />
        ) : (
          (channel?.name ?? <FormattedMessage id="manage.groupChats" defaultMessage="Group chats" />)
        )
      }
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
      {view.mode === "create" && <ChannelEditForm cancel={() => setView(list)} saved={showUsers} />}
      {view.mode === "edit" && (
        <ChannelEditForm
          channel={channel}
          cancel={() => showUsers(view.channelId)}
          saved={() => setView(list)}
        />
      )}
      {view.mode === "users" && channel && (
        <ChannelUsersEditor
          key={view.channelId}
          channel={channel}
          back={start ? undefined : () => setView(list)}
          onDirty={setDirty}
          onEdit={() => setView({ mode: "edit", channelId: view.channelId })}
        />
      )}
    </PeopleDialog>
  );
}
