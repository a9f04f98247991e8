/*
 * Draws two buttons above the list of chats, and each of them opens a dialog in this column. A
 * single state value says which dialog is mounted, so two can't show at once, and closing sets it
 * back to undefined. The open channel is only handed on to the list, which marks its line.
 */
import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { classNames } from "../../ui/layout/classNames";
import ContactsDialog from "../members/ContactsDialog";
import GroupChatsDialog from "../members/GroupChatsDialog";
import type { ChannelDisplay } from "./ChannelDisplay";
import ChannelList from "./ChannelList";
import "./channels.css";

type ChannelColumnProps = {
  /** The open channel, once it is known. */
  channel?: ChannelDisplay;
  className?: string;
};

/** The chats beside a conversation. */
export default function ChannelColumn({ channel, className }: ChannelColumnProps) {
  // Undefined means that no dialog is open. A dialog is mounted only while its word stands here,
  // so its own component state starts afresh whenever it is opened.
  const [edited, setEdited] = useState<"direct" | "group">();
  const close = () => setEdited(undefined);
  return (
    <div className={classNames("channel-column", className)}>
      <div className="channel-column-buttons">
        <Button onClick={() => setEdited("group")}>
          <FormattedMessage id="channels.group" defaultMessage="Group" />
        </Button>
        <Button onClick={() => setEdited("direct")}>
          <FormattedMessage id="channels.direct" defaultMessage="Direct" />
        </Button>
      </div>
      {edited === "direct" && <ContactsDialog open close={close} />}
      {edited === "group" && <GroupChatsDialog open close={close} />}
      <div>
        <ChannelList channel={channel} />
      </div>
    </div>
  );
}
