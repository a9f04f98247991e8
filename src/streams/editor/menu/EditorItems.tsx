import { useIntl } from "react-intl";
import { AppContext } from "../../../core/server/AppContext";
import { DispatchResponseKind } from "../../../dispatch/record/DispatchResponseKind";
import { DispatchService } from "../../../dispatch/service/DispatchService";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import FileDropZone from "../../../ui/files/FileDropZone";
import MenuRow from "../../../ui/menus/MenuRow";
import { DispatchEditorFeature } from "../DispatchEditorOptions";
import { useEditor } from "../EditorContext";
import { addressOf } from "../state/EditorState";
import { toggle } from "../state/operations";
import { offersDirectory, offersParticipants } from "./choices";

type ItemProps = { options: TrackerOptions };

export function EditorAttachmentItem() {
  const { target } = useEditor().session.uploads;
  return (
    <FileDropZone onDrop={target.onDrop} style={{ display: "block" }}>
      <MenuRow
        messageId="dispatch.menu.attachment"
        text="Add attachment"
        icon="far fa-plus"
        className="text-muted"
      />
    </FileDropZone>
  );
}

/** Asks readers for a response, or no longer. */
export function EditorResponseItem({ options }: ItemProps) {
  const { session, state } = useEditor();
  const { requireResponse = "available", requireResponseApply } = options;
  const address = addressOf(state);
  const isAsked = address.state === "ready" && Boolean(address.response);
  if (!requireResponse || requireResponse === "hide") return null;
  const kind = (requireResponse === "enabled" && requireResponseApply) || DispatchResponseKind.Answer;
  return (
    <MenuRow
      messageId="dispatch.menu.response"
      text="Require response"
      icon="far fa-exclamation-circle"
      isCurrent={isAsked}
      onClick={() => session.change(toggle, DispatchEditorFeature.Response, isAsked ? undefined : kind)}
    />
  );
}

export function EditorUsersItem({ options }: ItemProps) {
  const { session, state } = useEditor();
  if (!offersDirectory(options)) return null;
  return (
    <MenuRow
      messageId="dispatch.menu.users"
      text="User directory"
      icon="far fa-users"
      isCurrent={state.features.users === "on"}
      onClick={() => session.change(toggle, DispatchEditorFeature.Users)}
    />
  );
}

export function EditorParticipantsItem({ options }: ItemProps) {
  const { session, state } = useEditor();
  if (!offersParticipants(options)) return null;
  return (
    <MenuRow
      messageId="dispatch.menu.participants"
      text="Participants"
      icon="far fa-users-class"
      isCurrent={state.features.participants === "on"}
      onClick={() => session.change(toggle, DispatchEditorFeature.Participants)}
    />
  );
}

export function EditorDeleteItem() {
  const { session, state } = useEditor();
  const { formatMessage } = useIntl();
  const { id, userId, linkedId } = state.dispatch;
  if (!id || userId !== AppContext.userId) return null;
  const question = { id: "confirm.delete", defaultMessage: "Are you sure you want to delete?" };
  const remove = () => {
    if (!window.confirm(formatMessage(question))) return;
    DispatchService.Instance.deleteDispatch(id, linkedId);
    session.discard();
  };
  return (
    <MenuRow
      messageId="button.delete"
      text="Delete"
      icon="far fa-trash"
      className="text-muted"
      onClick={remove}
    />
  );
}

/** Leaves this dispatch for the one that it is linked to. */
export function EditorLinkedItem({ options: { linkedDispatch } }: ItemProps) {
  const { session, state } = useEditor();
  const { linkedId } = state.dispatch;
  const { action, message } = linkedDispatch ?? {};
  if (!linkedId || (action !== "open" && action !== "edit")) return null;
  return (
    <MenuRow
      messageId={message ? undefined : `dispatch.linked.${action}`}
      text={message || (action === "open" ? "Open linked dispatch" : "Edit linked dispatch")}
      icon="far fa-link"
      className="text-muted"
      onClick={() => session.close(`linked-${action}`, linkedId)}
    />
  );
}

export function EditorViewDataItem() {
  const { session, state } = useEditor();
  if (!state.dispatch.id || AppContext.notAdmin) return null;
  return (
    <MenuRow
      messageId="dispatch.edit.viewAdmin"
      text="View data"
      icon="far fa-search"
      className="text-danger"
      onClick={() => session.change(toggle, DispatchEditorFeature.Data)}
    />
  );
}
