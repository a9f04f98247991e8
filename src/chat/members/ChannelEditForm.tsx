import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { accepted } from "../../core/server/accepted";
import { Log } from "../../core/support/Log";
import { say } from "../../locales/say";
import ActivityBar from "../../ui/components/ActivityBar";
import { FieldKind } from "../../ui/forms/FieldKind";
import FormField from "../../ui/forms/FormField";
import { ChannelListService } from "../channels/ChannelListService";
import { ChannelService } from "../channels/ChannelService";
import type { GroupChat } from "./GroupChatsDialog";

export type ChannelEditFormProps = {
  /** Without an id a new chat is made. */
  channel: GroupChat;
  cancel: () => void;
  saved: (id: string, name: string) => void;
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
  const [draft, setDraft] = useState(channel);
  const [state, setState] = useState<"idle" | "saving" | "failed">("idle");
  const isSaving = state === "saving";
  const save = async () => {
    if (!draft.name || isSaving) return;
    setState("saving");
    try {
      const id = await send(draft);
      ChannelListService.Instance.refresh();
      saved(id, draft.name);
    } catch (failure) {
      Log.error(failure);
      setState("failed");
    }
  };
  return (
    <form
      style={{ padding: 16 }}
      onSubmit={(event) => {
        event.preventDefault();
        save();
      }}
    >
      <ActivityBar active={isSaving} />
      {(channel.id ? [nameField, statusField] : [nameField]).map(({ id, text, ...field }) => (
        <FormField
          key={field.field}
          {...field}
          label={say(id, text)}
          value={draft[field.field] ?? ""}
          change={(name, value) => setDraft((before) => ({ ...before, [name]: value }))}
        />
      ))}
      <div className="members-buttons">
        <Button type="submit" variant="contained" disabled={draft === channel || !draft.name || isSaving}>
          {state === "failed" ? (
            <FormattedMessage id="button.failed" defaultMessage="Failed" />
          ) : (
            <FormattedMessage id="button.save" defaultMessage="Save" />
          )}
        </Button>
        <Button disabled={isSaving} onClick={cancel}>
          <FormattedMessage id="button-cancel" defaultMessage="Cancel" />
        </Button>
      </div>
    </form>
  );
}

async function send({ id, name, status }: GroupChat): Promise<string> {
  const service = ChannelService.Instance;
  if (id) {
    if (!accepted(await service.updateAdhocChannel(id, name!, status)))
      throw new Error("The chat was refused");
    return id;
  }
  const reply = await service.createAdhocChannel(name!);
  const created = reply.data.createAdhocChannel?.id;
  if (!accepted(reply) || !created) throw new Error("The chat was refused");
  return created;
}
