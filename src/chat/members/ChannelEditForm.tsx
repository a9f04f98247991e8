import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { say } from "../../locales/say";
import ActivityBar from "../../ui/components/ActivityBar";
import { FieldKind } from "../../ui/forms/FieldKind";
import FormField from "../../ui/forms/FormField";
import { useSending } from "../../ui/forms/useSending";
import type { ChannelDisplay } from "../channels/ChannelDisplay";
import { ChannelListService } from "../channels/ChannelListService";
import { ChannelService } from "../channels/ChannelService";
import { channelRecords } from "../channels/channelRecords";
import { createGroup } from "./createGroup";

type ChannelEditFormProps = {
  /** Without one a new chat is made. */
  channel?: ChannelDisplay;
  cancel: () => void;
  saved: (channelId: string) => void;
};

const nameField = { id: "form.name", text: "Name", field: "name", display: FieldKind.FIELD } as const;
const statusField = {
  id: "admin.module.status",
  text: "Status",
  field: "status",
  display: FieldKind.STATUS,
} as const;

/** The name of a group chat, and whether it is still used. */
export default function ChannelEditForm({ channel, cancel, saved }: ChannelEditFormProps) {
  const [draft, setDraft] = useState<Partial<ChannelDisplay> | undefined>(channel);
  /** The chats that there were before the first attempt to make this one. */
  const [earlier, setEarlier] = useState<ReadonlySet<string>>();
  const { isSending, failure, send } = useSending();
  const save = async () => {
    const { channelId, name, status } = draft ?? {};
    if (!name) return;
    const known = new Set(channelRecords.state.keys());
    try {
      if (channelId) await ChannelService.Instance.updateAdhocChannel(channelId, name, status);
      const id = channelId ?? (await createGroup(name, earlier));
      void ChannelListService.Instance.refresh();
      saved(id);
    } catch (failure) {
      setEarlier((before) => before ?? known);
      throw failure;
    }
  };
  return (
    <form
      style={{ padding: 16 }}
      onSubmit={(event) => {
        event.preventDefault();
        if (!isSending) void send(save);
      }}
    >
      <ActivityBar active={isSending} />
      {(channel ? [nameField, statusField] : [nameField]).map(({ id, text, ...field }) => (
        <FormField
          key={field.field}
          {...field}
          label={say(id, text)}
          value={draft?.[field.field] ?? ""}
          change={(name, value) => setDraft((before) => ({ ...before, [name]: value }))}
        />
      ))}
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
    </form>
  );
}
