import { Button, IconButton } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import { DispatchAction } from "../../dispatch/service/DispatchAction";
import { DispatchEventState } from "../../dispatch/service/DispatchEventState";
import UserSearch from "../../people/search/UserSearch";
import DispatchActionEventRow from "../detail/DispatchActionEventRow";
import DispatchParticipantList from "../detail/DispatchParticipantList";
import { participantsOf } from "../detail/participants";
import { DispatchEditorFeature } from "./DispatchEditorOptions";
import { useEditor } from "./EditorContext";
import { toggle } from "./state/operations";

/** Who takes part in what the dispatch is about. */
export default function ParticipantsEditor() {
  const { session, state } = useEditor();
  const [isSearching, setSearching] = useState(false);
  const { formatMessage } = useIntl();
  const { dispatch, initialParticipants } = state;
  const canRemove = AppContext.isAdmin || !dispatch.id || dispatch.authorId === AppContext.userId;

  if (isSearching) {
    const added = initialParticipants.map(({ id }) => id);
    const stored = DispatchEventState.eventFilter(dispatch, DispatchAction.Participant).flatMap(
      ({ userId }) => userId ?? [],
    );
    return (
      <UserSearch
        autoFocus
        ids={[...added, ...stored]}
        fixedIds={canRemove ? undefined : stored.filter((id) => !added.includes(id))}
        onAdd={(user) => session.addParticipant(user)}
        onRemove={({ id }) => session.removeParticipant(id)}
        onClose={() => setSearching(false)}
      />
    );
  }
  const stored = new Set(participantsOf(dispatch).map(({ userId, event }) => `${event} ${userId}`));
  return (
    <section className="editor-participants">
      <header>
        <IconButton
          aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
          onClick={() => session.change(toggle, DispatchEditorFeature.Participants)}
          sx={{ width: 48, height: 48, fontSize: 18 }}
        >
          <i aria-hidden className="fal fa-sign-out text-muted fa-flip-horizontal" />
        </IconButton>
        <Button size="small" variant="outlined" onClick={() => setSearching(true)} sx={{ minHeight: 40 }}>
          <FormattedMessage id="button.add" defaultMessage="Add" />
        </Button>
      </header>
      {initialParticipants
        .filter(({ id, role }) => !stored.has(`${role} ${id}`))
        .map(({ id, role }) => (
          <DispatchActionEventRow
            key={id}
            userId={id}
            payload={role}
            onRemove={canRemove ? () => session.removeParticipant(id, role) : undefined}
          />
        ))}
      <DispatchParticipantList
        dispatch={dispatch}
        onRemove={canRemove ? session.removeParticipant : undefined}
      />
    </section>
  );
}
