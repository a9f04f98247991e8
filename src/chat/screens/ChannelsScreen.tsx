import { Box } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { Visit } from "../../core/server/Visit";
import { useBodyCss } from "../../core/support/brand/BodyCss";
import { EventBus } from "../../core/support/events/EventBus";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { notices } from "../../ui/notices/notices";
import ChannelList from "../channels/ChannelList";
import { ManagedChannelService } from "../channels/ManagedChannelService";
import ContactsDialog from "../members/ContactsDialog";
import GroupChatsDialog from "../members/GroupChatsDialog";
import ChannelSpeedDial, { type DialTarget } from "./ChannelSpeedDial";

/** The phone's list of chats. */
export default function ChannelsScreen() {
  const [opened, setOpened] = useState<Exclude<DialTarget, "managed">>();
  useBodyCss("channels");
  const close = () => setOpened(undefined);
  const act = (target: DialTarget, templateId?: string) => {
    if (target === "managed") connect(templateId!);
    else setOpened(target);
  };
  return (
    <Box sx={{ height: LayoutMetrics.calcHeight(LayoutMetrics.header) }}>
      <h1 className="visually-hidden">
        <FormattedMessage id="chat.title" defaultMessage="Chat" />
      </h1>
      <ChannelList />
      {opened === "group" && <GroupChatsDialog open close={close} />}
      {(opened === "direct" || opened === "add-user") && (
        <ContactsDialog open start={opened === "add-user" ? "search" : undefined} close={close} />
      )}
      <ChannelSpeedDial action={act} />
    </Box>
  );
}

/** Opens the channel that a template provides. */
async function connect(templateId: string): Promise<void> {
  const visit = Visit.now();
  try {
    const { data } = await ManagedChannelService.Instance.connect(templateId);
    const id = data[ManagedChannelService.create]?.id;
    if (!id) throw new Error("The new channel has no id");
    if (visit.isOpen) EventBus.send(EventBus.SystemNavigate, `/${visit.org}/chat/${id}`);
  } catch (failure) {
    notices.fail(failure, { id: "chat.connect-failed", defaultMessage: "The chat could not be opened" });
  }
}
