import { Backdrop } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { knownFirst } from "../../core/server/knownFirst";
import { useSession } from "../../core/server/useSession";
import { useLatest } from "../../core/support/state/useLatest";
import FloatingDial from "../../ui/menus/FloatingDial";
import { type ManagedChannel, ManagedChannelService } from "../channels/ManagedChannelService";

export type DialTarget = "add-user" | "direct" | "group" | "managed";

type ChannelSpeedDialProps = {
  /** Managed channels come with the id of their template. */
  action: (target: DialTarget, templateId?: string) => void;
};

const entries = [
  {
    target: "add-user",
    hiddenBy: "chatAdd",
    icon: "fas fa-user-plus",
    id: "chat.add-contact",
    text: "Add contact",
  },
  {
    target: "direct",
    hiddenBy: "chatDirect",
    icon: "fas fa-user",
    id: "chat.your-contacts",
    text: "Your contacts",
  },
  {
    target: "group",
    hiddenBy: "chatGroup",
    icon: "fas fa-user-friends",
    id: "chat.manage-group-chat",
    text: "Manage group chat",
  },
] as const;

/** The ways to a new chat: with a person, with several, or through one of the org's templates. */
export default function ChannelSpeedDial({ action }: ChannelSpeedDialProps) {
  const session = useSession();
  const { formatMessage } = useIntl();
  const [isOpen, setOpen] = useState(false);
  // Phones keep the client open for weeks, while admins add channels and retire others.
  const { data: templates = [] } = useLatest(
    (showKnown: (known: readonly ManagedChannel[]) => void) =>
      knownFirst(async (options) => {
        const { data } = await ManagedChannelService.Instance.list({}, options);
        return data?.managedChannels ?? undefined;
      }, showKnown),
    [],
  );
  const hidden = session.getBlackList();
  const actions = [
    ...entries
      .filter(({ hiddenBy }) => !hidden.includes(hiddenBy))
      .map(({ target, icon, id, text }) => ({
        key: target,
        icon,
        title: formatMessage({ id, defaultMessage: text }),
        onClick: () => action(target),
      })),
    ...templates.map(({ id, icon, description, name }) => ({
      key: id!,
      icon,
      title: description || name || "",
      onClick: () => action("managed", id!),
    })),
  ];
  return (
    <>
      <FloatingDial actions={actions} open={isOpen} toggle={setOpen} />
      <Backdrop
        open={isOpen}
        sx={{ bgcolor: "rgb(0 0 0 / 0.7)", zIndex: ({ zIndex }) => zIndex.appBar + 1 }}
      />
    </>
  );
}
