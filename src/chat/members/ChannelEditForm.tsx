import { Button, FormControlLabel, Switch } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { saveChanges } from "../../core/saving/saveChanges";
import { Visit } from "../../core/server/Visit";
import { EntityStatus } from "../../core/support/records/EntityStatus";
import { say } from "../../locales/say";
import { useBackKey } from "../../ui/dialogs/backKey";
import { useFirstField } from "../../ui/focus/useFirstField";
import { FieldKind } from "../../ui/forms/FieldKind";
import FormField from "../../ui/forms/FormField";
import ConfirmDialog from "../../ui/forms/structured/ConfirmDialog";
import { useSending } from "../../ui/forms/useSending";
import ActivityBar from "../../ui/loading/ActivityBar";
import { type ChannelDisplay, isClosed } from "../channels/ChannelDisplay";
import { ChannelListService } from "../channels/ChannelListService";
import { ChannelService } from "../channels/ChannelService";
import { createGroup } from "./createGroup";

const fields = [{ path: "name", resource: "form.name", title: "Name" }];

/** Answers nothing when the person goes back to editing. */
async function change(channel: ChannelDisplay, changes: Pick<ChannelDisplay, "name" | "status">) {
  const { channelId } = channel;
  const visit = Visit.now();
  const service = visit.of(ChannelService.Instance);
  const stored = await saveChanges<Pick<ChannelDisplay, "name" | "status">>(
    { changes, from: channel },
    {
      visit,
      read: async () => (await service.getChannel(channelId)).data.getChannel ?? undefined,
      write: (_changes, { name, status }) => service.updateAdhocChannel(channelId, name ?? "", status),
      fields,
    },
  );
  return stored && channelId;
}

type ChannelEditFormProps = {
  /** Without one a new chat is made. */
  channel?: ChannelDisplay;
  cancel: () => void;
  saved: (channelId: string) => void;
};

/** The name of a group chat, and whether somebody can still write there. */
export default function ChannelEditForm({ channel: given, cancel, saved }: ChannelEditFormProps) {
  // What others change meanwhile is found when this is saved.
  const [channel] = useState(given);
  const [draft, setDraft] = useState<Partial<ChannelDisplay> | undefined>(channel);
  const { isSending, failure, send } = useSending();
  const [isAsking, setAsking] = useState(false);
  const isClosing = channel && draft && isClosed(draft) && !isClosed(channel);
  const form = useRef<HTMLFormElement>(null);
  useFirstField(form, !channel);
  useBackKey(!isSending, form, cancel);
  const enter = (part: Partial<ChannelDisplay>) => setDraft((before) => ({ ...before, ...part }));
  const save = async () => {
    const { name, status } = draft ?? {};
    if (!name) return;
    const visit = Visit.now();
    const id = channel ? await change(channel, { name, status }) : await createGroup(name);
    void ChannelListService.Instance.lookAgain();
    if (!visit.isOpen) return;
    if (id) saved(id);
    // It is new, and nobody says which one in the list it is.
    else if (!channel) cancel();
  };
  return (
    <form
      ref={form}
      style={{ padding: 16 }}
      onSubmit={(event) => {
        event.preventDefault();
        if (isClosing) setAsking(true);
        else if (!isSending) void send(save);
      }}
    >
      <ActivityBar active={isSending} />
      <FormField
        field="name"
        display={FieldKind.FIELD}
        label={say("form.name", "Name")}
        value={draft?.name ?? ""}
        change={(_, name) => enter({ name: String(name ?? "") })}
      />
      {channel && draft && (
        <FormControlLabel
          control={<Switch checked={!isClosed(draft)} />}
          label={<FormattedMessage id="chat.open" defaultMessage="Open for messages" />}
          onChange={(_, isOpen) => enter({ status: isOpen ? EntityStatus.Active : EntityStatus.Retired })}
        />
      )}
      <div className="members-buttons">
        <Button type="submit" variant="contained" disabled={draft === channel || !draft?.name || isSending}>
          {failure ? (
            <FormattedMessage id="button.failed" defaultMessage="Failed" />
          ) : (
            <FormattedMessage id="button.save" defaultMessage="Save" />
          )}
        </Button>
        <Button disabled={isSending} onClick={cancel}>
          <FormattedMessage id="button-cancel" defaultMessage="Cancel" />
        </Button>
      </div>
      <ConfirmDialog
        open={isAsking}
        action={<FormattedMessage id="button.close" defaultMessage="Close" />}
        onCancel={() => setAsking(false)}
        onConfirm={() => {
          setAsking(false);
          void send(save);
        }}
      >
        <FormattedMessage
          id="chat.close-question"
          defaultMessage="Close this chat for everybody? Nobody can write in it until it is opened again."
        />
      </ConfirmDialog>
    </form>
  );
}
